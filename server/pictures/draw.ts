import { pet, type Kind } from './pets'
import { at, box, disc, fade, picture } from './svg'
export function draw(path: string): string | undefined {
  const m = /^\/uploads\/pet\/(\w+)-(\d)(\w*)/.exec(path)
  if (!m) return picture(10,10,'')
  if (m[3]) return picture(400,400, box(0,0,400,400,0,'#fdeff0'), at(150,150,1.4,pet(m[1] as Kind, +m[2], m[3] as 'sit')))
  return picture(400,400, box(0,0,400,400,0,fade('#ffe9d8','#ffd6cf')), disc(200,210,160,'#fff','opacity=".5"'), at(200,210,2.2,pet(m[1] as Kind, +m[2])))
}
