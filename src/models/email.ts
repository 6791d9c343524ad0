const NAME = /[^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+"/
const HOST = /\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,}/

const ADDRESS = new RegExp(`^(${NAME.source})@(${HOST.source})$`, 'i')

/** Whether reminders can be sent to this address. */
export const isMailAddress = (text: string) => ADDRESS.test(text)
