/** Letters go on in each paragraph after the one where their tag was left open, and each player is a page of its own. */
const HEAVY_TAGS = /<(\/?)(audio|b|big|code|em|font|i|s|small|strike|strong|tt|u|video)(?=[\s/>])/gi

/**
 * What HTML is made of, without anything that runs. With a hundred open tags for its letters a short text would make a
 * million elements, so that those have names here that mean nothing to browsers, as "x-b", and end with their paragraph.
 */
export const parseHtml = (html: string): HTMLElement =>
  new DOMParser().parseFromString(html.replace(HEAVY_TAGS, '<$1x-$2'), 'text/html').body

/** The same as HTML again, where each element is closed. */
export const writeHtml = (parsed: HTMLElement): string => parsed.innerHTML.replace(/<(\/?)x-/g, '<$1')
