import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyContainer } from '@/core/ui/layout/containers';
import { LazyPagerView } from '@/core/ui/lazy/LazyPagerView';
import { MyTabView, type TabId } from '@/core/ui/tabs/MyTabView';
import { GroupFileComponent } from '@/features/albums/components/GroupFileComponent';
import { GroupImageComponent } from '@/features/albums/components/GroupImageComponent';
import { GroupLinkComponent } from '@/features/albums/components/GroupLinkComponent';
import { useFetchMediaMessage } from '@/features/albums/hooks/useFetchMediaMessage';
import { MediaType } from '@/features/chat/constants/roomParts';
import { getMediaTabData } from '@/features/chat/functions/roomParts';
import { MemberAlbumComponent } from './MemberAlbumComponent';

/** The photos, files, links and albums that one member has shared in a group. */
export function MemberMediaFileLinkComponent({ groupId, memberId }: { groupId: string; memberId: string }) {
  // Re-render when the language changes: the tabs have translated names.
  useTranslation();
  const { images, files, links, albumMessages } = useFetchMediaMessage(groupId, memberId);
  const [tab, setTab] = useState<TabId>(MediaType.IMAGE);
  const tabs = getMediaTabData();
  return (
    <MyContainer>
      <MyTabView filterTags={tabs} filterTag={tab} onTabPress={setTab} />
      <LazyPagerView position={tabs.findIndex(({ type }) => type === tab)}>
        <GroupImageComponent groupId={groupId} imageMessages={images} />
        <GroupFileComponent groupId={groupId} fileMessages={files} />
        <GroupLinkComponent groupId={groupId} linkMessages={links} />
        <MemberAlbumComponent albumMessages={albumMessages} />
      </LazyPagerView>
    </MyContainer>
  );
}
