import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'

import { notice } from '@/frame/layers'

import SignaturePad from './SignaturePad.vue'

vi.mock('@/phone/files', () => ({ keepFile: () => 'blob:signature' }))
HTMLCanvasElement.prototype.toBlob = (done) => done(new Blob(['x']))

it.each([
  ['nothing', [], false, false],
  ['a touch', [0, 1], false, false],
  ['a line', [0, 40], false, true],
  ['a line that was cleared', [0, 40], true, false],
])('%s signs: %o, cleared %s: %s', async (_, places, cleared, signed) => {
  notice.text = ''
  const pad = mount(SignaturePad)
  const canvas = pad.get('canvas').element
  const send = (type: string, x = 0) =>
    canvas.dispatchEvent(Object.assign(new Event(type), { pointerId: 1, button: 0, offsetX: x, offsetY: 0 }))
  places.forEach((x, index) => send(index ? 'pointermove' : 'pointerdown', x))
  send('pointerup')
  const [clear, confirm] = pad.findAll('button')
  if (cleared) await clear!.trigger('click')
  await confirm!.trigger('click')
  await flushPromises()
  expect([pad.emitted('signed'), notice.text]).toEqual(signed ? [[['blob:signature']], ''] : [undefined, '请手写签名!'])
})
