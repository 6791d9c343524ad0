/*
 * Turns a recording that the user has uploaded into text, and gives logged-in users the keys for
 * speech recognition.
 */
import { ownFile, uploads } from '../base/uploads'
import { speechKeys, textOf } from '../outside/speech'
import type { Needs, Routes } from '../records/call'

export const needs: Needs = { 'GET /v1/baidu.aispeech.Index/speechIdentify': 'audioFile format rate' }

export const routes: Routes = {
  'GET /v1/baidu.aispeech.Index/speechIdentify': ({ user, input }) => {
    const { file } = uploads().get(ownFile(user, input.text('audioFile')))!
    // Audio gives a list with one text, other files an empty string.
    return { result: file.type.startsWith('audio/') ? [textOf(file)] : '' }
  },
  'GET /v1/rededa/speechrecognition/index': ({ user }) => user && [speechKeys],
}
