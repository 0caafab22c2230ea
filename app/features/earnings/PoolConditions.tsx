import type { CoinPoolRsp } from '@contract/records/tasks'
import styles from './PoolConditions.module.css'
import type { PoolKind } from './poolTexts'

interface TableProps {
  title: string
  unit: string
  rows: CoinPoolRsp['reward_config']
}

const Conditions = ({ title, unit, rows }: TableProps) => (
  <table className={styles.table}>
    <thead>
      <tr>
        <th>{title}条件</th>
        <th>瓜分次数</th>
      </tr>
    </thead>
    <tbody>
      {rows.length === 0 && (
        <tr>
          <td colSpan={2}>暂未开放～</td>
        </tr>
      )}
      {rows
        .filter(({ num }) => Number(num) !== 0)
        .map(({ num, val }) => (
          <tr key={num}>
            <td>
              &gt;={num}
              {unit}
            </td>
            <td>{val}次</td>
          </tr>
        ))}
    </tbody>
  </table>
)

/** The ways to get shares of the weekly pool, with a table for each kind. */
export const PoolConditions = ({ pool, kind }: { pool: CoinPoolRsp; kind: PoolKind }) => (
  <>
    <Conditions title={kind.isFemale ? '邀请充值' : '充值'} unit="元" rows={pool.recharge_config} />
    <Conditions title={kind.isFemale ? '收益' : '消耗'} unit={kind.unit} rows={pool.reward_config} />
    {pool.invite_config && pool.invite_config.length > 0 && (
      <Conditions title="邀请" unit="人" rows={pool.invite_config} />
    )}
  </>
)
