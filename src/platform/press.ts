/** Safari on iPhones shows a press only on pages that listen for touches. */
document.addEventListener('touchstart', () => undefined, { passive: true })
