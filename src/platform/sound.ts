/** Plays a short sound once. A browser that doesn't let it sound before the first tap is no failure. */
export const playSound = (url: string) => new Audio(url).play().catch((error: unknown) => console.info(url, error))
