import type { Component } from 'vue'

import Age from '~icons/ph/calendar-dots-duotone'
import Stock from '~icons/ph/car-profile-duotone'
import Type from '~icons/ph/car-simple-duotone'
import Message from '~icons/ph/chat-circle-dots-duotone'
import Price from '~icons/ph/currency-cny-duotone'
import Engine from '~icons/ph/engine-duotone'
import Eye from '~icons/ph/eye-duotone'
import Finance from '~icons/ph/hand-coins-duotone'
import Service from '~icons/ph/handshake-duotone'
import Heart from '~icons/ph/heart-duotone'
import Filing from '~icons/ph/identification-card-duotone'
import Spaces from '~icons/ph/letter-circle-p-duotone'
import Color from '~icons/ph/palette-duotone'
import Phone from '~icons/ph/phone-call-duotone'
import Receipt from '~icons/ph/receipt-duotone'
import Inspected from '~icons/ph/seal-check-duotone'
import Share from '~icons/ph/share-network-duotone'
import Out from '~icons/ph/sign-out-duotone'
import Wholesale from '~icons/ph/storefront-duotone'
import Dealers from '~icons/ph/users-three-duotone'

/** What stands in the middle of a ring, by the name that its block gives; a car for all else. */
export const ringIcons: Record<string, Component | undefined> = {
  age: Age,
  color: Color,
  dealers: Dealers,
  engine: Engine,
  eye: Eye,
  filing: Filing,
  finance: Finance,
  heart: Heart,
  inspected: Inspected,
  message: Message,
  out: Out,
  phone: Phone,
  present: Stock,
  price: Price,
  share: Share,
  receipt: Receipt,
  service: Service,
  spaces: Spaces,
  type: Type,
  wholesale: Wholesale,
}
