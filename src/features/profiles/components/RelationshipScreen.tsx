import type { ReactNode } from 'react';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { RelationshipFriendComponent } from '@/features/friends/components/RelationshipFriendComponent';
import { useProfileList } from '@/features/friends/hooks/useProfileList';
import type { ProfileType } from '@/features/people/constants/profileType';

interface RelationshipScreenProps {
  title: TextKey;
  type: ProfileType;
  /** Between the header and the list. */
  children?: ReactNode;
}

/** Everybody who stands in one relationship to the person. A row goes as soon as that ends. */
export function RelationshipScreen({ title, type, children }: RelationshipScreenProps) {
  const { t } = useTranslation();
  const { profiles, isRead } = useProfileList({ type });
  return (
    <TitledScreen title={t(title)}>
      {children}
      {isRead ? <RelationshipFriendComponent profiles={profiles} profileType={type} /> : <HomeLoading />}
    </TitledScreen>
  );
}
