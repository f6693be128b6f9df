import { serve } from '../serve'
import { orderWith } from './testing'

serve('/jianchejia', { 'POST createOrder': orderWith('6', 'testingCode') })
