import { KeFuManager } from '@/services/help/keFuManager'
import styles from './ContactCustomerServiceComp.module.css'
import { picture } from './picture'

/** The small way to the customer service, under what may need it. */
export const ContactCustomerServiceComp = () => (
  <button type="button" className={styles.chip} onClick={() => KeFuManager.startChat()}>
    <img src={picture('system/customer_service')} alt="" />
    在线客服
  </button>
)
