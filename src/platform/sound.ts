/** Plays a short sound. Before the user's first tap, browsers refuse that, which isn't an error. */
export const playSound = (url: string) => new Audio(url).play().catch((error: unknown) => console.info(url, error))
