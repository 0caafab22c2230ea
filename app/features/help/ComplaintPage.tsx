/*
 * Lays out a complaint form that different pages can share: they supply the title, the texts, the
 * `Complaint` and optional content for the top. The inputs write straight into the complaint and
 * are drawn from it, so the form has no copy to keep in step, and it empties when the complaint's
 * fields are reset.
 */
import type { ReactNode } from 'react'
import { SystemConfig } from '@/core/systemConfig'
import { System } from '@/core/tables'
import type { Complaint } from '@/services/help/complaint'
import { AppBar } from '@/ui/AppBar'
import { closeKeyboard } from '@/ui/closeKeyboard'
import { CountedText } from '@/ui/CountedText'
import { LGBtn } from '@/ui/LGBtn'
import { observer } from '@/ui/observer'
import { PageBody } from '@/ui/PageBody'
import { Choices } from './Choices'
import styles from './ComplaintPage.module.css'
import { PickedPictures } from './PickedPictures'

interface Props {
  title: string
  complaint: Complaint
  /**
   * `rows` and `longest` go to the text field as its height and its limit.
   */
  detail: { heading: string; hint: string; rows: number; longest: number }
  /** Heading of the pictures. */
  pictures: string
  /**
   * Called by the back button only; sending does not call it.
   */
  close: () => void
  /** Shown above the text field and its heading. */
  children?: ReactNode
}

/**
 * With `required`, the mark and a colon are added after the text, so such a heading is passed
 * without its own colon. Other headings appear exactly as given.
 */
export const Heading = ({ children, required }: { children: string; required?: boolean }) => (
  <h2 className={styles.heading}>
    {children}
    {required && (
      <>
        <em> (必填)</em> :
      </>
    )}
  </h2>
)

/** A form for a complaint. It stays open and is empty again once it was sent. */
export const ComplaintPage = observer(function ComplaintPage(props: Props) {
  const { title, complaint, detail, pictures, close, children } = props
  // Closes the keyboard first, then returns the result of `submit`, so that the button receives it
  // and not just the start of the call.
  const submit = () => {
    closeKeyboard()
    return complaint.submit()
  }
  return (
    <>
      <AppBar title={title} onBack={() => close()} />
      <PageBody className={styles.page}>
        {children}
        <Heading required>{detail.heading}</Heading>
        <CountedText
          value={complaint.detail}
          onText={(text) => (complaint.detail = text)}
          longest={detail.longest}
          rows={detail.rows}
          placeholder={detail.hint}
        />
        <Heading>联系方式（选填）:</Heading>
        <Choices
          texts={System.CONTACT_TYPE(SystemConfig.XW)}
          chosen={complaint.contactType}
          onChoose={(type) => (complaint.contactType = type)}
        />
        <input
          className={styles.contact}
          placeholder="请填写联系方式"
          autoComplete="off"
          value={complaint.contact}
          onInput={(event) => (complaint.contact = event.currentTarget.value)}
        />
        <Heading>{pictures}</Heading>
        <PickedPictures complaint={complaint} />
        <div className={styles.submit}>
          <LGBtn width={275} onTap={submit}>
            提交
          </LGBtn>
        </div>
      </PageBody>
    </>
  )
})
