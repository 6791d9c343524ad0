import { simulateService } from './phone/simulate'

interface FaceCheck {
  /** 200: passed. */
  code: number
  /** The face from the recording in Base64; empty unless the check was passed. */
  image: string
}

const drawnFace = (person: string) =>
  btoa(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9" id="${person}"><circle cx="4.5" cy="4.5" r="4"/></svg>`,
  )

/** Runs the phone's liveness check: the user blinks, nods and turns the head in front of the camera. */
export const checkFace = (): Promise<FaceCheck> =>
  simulateService<FaceCheck>({
    service: '人脸检测',
    lines: ['请正对屏幕，按提示完成动作', '眨眼 · 张嘴 · 抬头 · 低头 · 左转 · 右转'],
    outcomes: {
      本人完成动作: { code: 200, image: drawnFace('holder') },
      他人完成动作: { code: 200, image: drawnFace('stranger') },
      退出检测: { code: -1, image: '' },
    },
  })
