import { serve } from '../serve'
import { orderWith } from './testing'

serve('/micah', { 'POST createOrder': orderWith('8', 'testingCode') })
