import type { PageReq } from '@contract/records/common'
import type { UserSimpleListItem, UserSimpleListRsp } from '@contract/records/discovery'
import type { Draft } from '@contract/codec'
import { byPageNumber, PagedList } from '@/core/pagedList'

const PAGE_LENGTH = 15

export type People = PagedList<UserSimpleListItem>

/** A list of people that loads page by page. `take` gets the people on each page. */
export const peopleList = (
  fetch: (request: Draft<PageReq>) => Promise<UserSimpleListRsp>,
  take: (people: UserSimpleListItem[]) => void = () => {},
): People =>
  new PagedList({
    keyOf: ({ id }) => id,
    load: byPageNumber(PAGE_LENGTH, async (page) => {
      const { list } = await fetch({ page })
      take(list)
      return list
    }),
  })
