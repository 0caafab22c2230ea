import { KeFuManager } from '@/services/help/keFuManager'
import styles from './ContactCustomerServiceComp.module.css'
import { picture } from './picture'

/** A small button that opens the chat with the customer service. */
export const ContactCustomerServiceComp = () => (
  <button type="button" className={styles.chip} onClick={() => KeFuManager.startChat()}>
    <img src={picture('system/customer_service')} alt="" />
    在线客服
  </button>
)
