import { LGBtn } from './LGBtn'
import { picture } from './picture'
import styles from './NoPermissionView.module.css'

/** Replaces a list of people or posts nearby while the app has no access to the user's location. */
export const NoPermissionView = ({ onOpen }: { onOpen: () => Promise<void> }) => (
  <div className={styles.view}>
    <img src={picture('common/null_data')} alt="" />
    暂未开启定位～
    <div className={styles.button}>
      <LGBtn onTap={onOpen}>去开启</LGBtn>
    </div>
    <small>如已开启,请检查手机位置信息服务是否启用哦</small>
  </div>
)
