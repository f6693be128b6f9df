import { serve } from '../serve'

serve('/market', { 'GET getTestType/:marketId/1': () => ['1', '7', '8', '12'] })
