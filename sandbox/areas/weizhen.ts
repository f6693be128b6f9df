import { serve } from '../serve'
import { orderWith } from './testing'

serve('/weizhen', { 'POST placeOrder': orderWith('4', 'type') })
