/** The picture behind a path of the CDN, as SVG; none for a path that nothing is drawn for. */
export function draw(path: string): string | undefined {
  return path ? `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100"><rect width="100" height="100" fill="#fde8ea"/></svg>` : undefined
}
