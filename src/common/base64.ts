/** Base64 for any text, Chinese included. */
export const $base64 = {
  // `btoa` accepts only characters up to U+00FF, so each UTF-8 byte becomes one character first.
  encode: (text: string): string =>
    btoa(Array.from(new TextEncoder().encode(text), (byte) => String.fromCharCode(byte)).join('')),
  decode: (code: string): string =>
    new TextDecoder().decode(Uint8Array.from(atob(code), (character) => character.charCodeAt(0))),
}
