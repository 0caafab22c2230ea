/*
 * Holds the fixed list of topics. Posts keep a reference to these very objects, and `subjectInfo`
 * finds a topic's posts by comparing references, so a copied topic would seem to have none.
 */
import type { SubjectItemRsp } from '@contract/records/feed'
import { squarePicture } from './pictures'
import type { MotifName } from './drawings/drawing'

const HOT = 3

/**
 * `id` must not be 0, which stands for "no topic" in requests and replies. It also chooses the
 * drawing: topic 1 shows `noodles_1.webp`.
 */
const topic = (id: number, title: string, content: string, motif: MotifName, hot = 1): SubjectItemRsp => ({
  id,
  title,
  content,
  hot,
  create_time: '2025-03-01 10:00:00',
  pic: squarePicture(motif, id),
})

/** What people post about. */
export const topics: SubjectItemRsp[] = [
  topic(1, '今天吃什么', '认真吃饭的人，运气都不会太差。晒出你的这一餐吧～', 'noodles', HOT),
  topic(2, '毛孩子日常', '猫猫狗狗，还有一切毛茸茸。云吸宠，快乐加倍！', 'cat', HOT),
  topic(3, '抬头看天空', '日落、星星、云，拍下此刻你头顶的那一片。', 'sea', HOT),
  topic(4, '周末去哪儿', '好玩的地方值得一起去，说说你的周末计划。', 'lake'),
  topic(5, '下班以后', '工作归工作，生活归生活。下班后的你在做什么？', 'night'),
  topic(6, '深夜碎碎念', '睡不着的时候，这里有人听你说。', 'stars'),
  topic(7, '我住的城市', '带我们逛逛你的城市，从你最熟悉的那条街开始。', 'blossom'),
  topic(8, '最近在看', '一本书、一部电影，推荐给还没遇见的人。', 'books'),
  topic(9, '小小的幸福', '生活里那些值得记下来的小瞬间。', 'coffee'),
  topic(10, '在路上', '风景在窗外，故事在路上。', 'road'),
  topic(11, '一个人也要好好过', '把日子过成喜欢的样子，不急。', 'breakfast'),
  topic(12, '动起来', '跑步、爬山、游泳……出汗的人最好看。', 'hills'),
]
