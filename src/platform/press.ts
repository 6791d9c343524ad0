/** Safari on iPhones only applies `:active` styles if the page listens for touches. */
document.addEventListener('touchstart', () => undefined, { passive: true })
