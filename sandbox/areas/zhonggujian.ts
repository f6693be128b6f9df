import { serve } from '../serve'
import { orderWith } from './testing'

serve('/zhonggujian', { 'POST createOrder': orderWith('A', 'testingCode') })
