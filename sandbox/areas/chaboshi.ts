import { serve } from '../serve'
import { orderWith } from './testing'

serve('/chaboshi', { 'POST chaboshinext': orderWith('3', 'skuNo') })
