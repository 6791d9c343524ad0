import { ownFile, uploads } from '../base/uploads'
import { speechKeys, textOf } from '../outside/speech'
import type { Routes } from '../records/call'

export const routes: Routes = {
  'GET /v1/baidu.aispeech.Index/speechIdentify': ({ user, input }) => {
    const { file } = uploads().get(ownFile(user, input.text('audioFile')))!
    return { result: file.type.startsWith('audio/') ? [textOf(file)] : '' }
  },
  'GET /v1/rededa/speechrecognition/index': ({ user }) => user && [speechKeys],
}
