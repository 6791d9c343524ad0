const NAME = /[^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+"/
const HOST = /\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,}/

const ADDRESS = new RegExp(`^(${NAME.source})@(${HOST.source})$`, 'i')

/** Returns whether the text is an e-mail address. */
export const isMailAddress = (text: string) => ADDRESS.test(text)
