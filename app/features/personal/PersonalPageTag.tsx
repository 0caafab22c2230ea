import { ProfileTags } from '@/ui/ProfileTags'
import { Section } from './Section'

/** The tags that the user has chosen for himself, by their numbers. */
export const PersonalPageTag = ({ tag }: { tag: string }) => (
  <Section title="兴趣爱好">
    <ProfileTags tag={tag} />
  </Section>
)
