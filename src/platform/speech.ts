import { simulateService } from './phone/simulate'
import { cancelled } from './phone-failure'

/** Opens the phone's dictation and returns the spoken text. */
export async function recogniseSpeech(): Promise<string> {
  const text = await simulateService({
    service: '语音输入',
    lines: ['正在听…', '选择要说的话'],
    outcomes: {
      '请每天早晚各喂一次，记得换水。': '请每天早晚各喂一次，记得换水。',
      '猫咪胆小，进门请轻一点。': '猫咪胆小，进门请轻一点。',
      不说了: '',
    },
  })
  if (!text) throw cancelled('没有听到声音')
  return text
}
