import { picture } from './picture'
import { rem } from './rem'

/** A white receiver that rings without end. Its picture moves by itself. */
export const PhoneRinging = () => (
  <img src={picture('friend/phone')} alt="" style={{ width: rem(48), height: rem(48) }} />
)
