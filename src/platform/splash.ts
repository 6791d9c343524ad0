/** The start picture of index.html goes when the first page is up. */
export const closeSplash = () => document.getElementById('splash')?.remove()
