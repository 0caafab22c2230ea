import { ProfileTags } from '@/ui/ProfileTags'
import { Section } from './Section'

/** The tags in the profile of the person. `tag` contains their numbers. */
export const PersonalPageTag = ({ tag }: { tag: string }) => (
  <Section title="兴趣爱好">
    <ProfileTags tag={tag} />
  </Section>
)
