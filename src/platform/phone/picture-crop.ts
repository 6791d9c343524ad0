/*
 * Opens the crop screen for a file and resolves with the cropped picture, or with `undefined`
 * after the back key.
 */
import { showOverApp } from './over-app'
import PictureCrop from './picture-crop.vue'

export const crop = (file: File, max: number): Promise<File | undefined> =>
  new Promise((resolve) => {
    const url = URL.createObjectURL(file)
    const finish = (picture?: Blob) => {
      close()
      // The URL keeps the file's data alive until it is revoked, so both ways out pass through
      // here.
      URL.revokeObjectURL(url)
      // `cat.png` becomes `cat.jpg`.
      resolve(picture && new File([picture], file.name.replace(/\.\w+$/, '') + '.jpg', { type: picture.type }))
    }
    const close = showOverApp(PictureCrop, { url, max, onDone: finish }, () => finish(), 'phone-rise')
  })
