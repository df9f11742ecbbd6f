/*
 * Frames the list of a group's votes with a header that holds a button for a new one. The group's
 * id comes from the route and is handed to the frame, to `VoteListComponent` and to the form;
 * without parameters nothing is shown. The form gets no `voteId`, so it starts as a new vote, not
 * as a copy.
 */
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { HeaderedPage } from '@/features/posts/components/HeaderedPage';
import { VoteListComponent } from '../components/VoteListComponent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VOTE_LIST_SCREEN]: { groupId: string };
  }
}

/**
 * Used twice, as the width the header is given for its buttons and as the button's widest size, so
 * the two can't drift apart.
 */
const ADD_WIDTH = normalize(76);

export function VoteListScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.VOTE_LIST_SCREEN, 'groupId');
  if (!params) return null;
  const { groupId } = params;
  return (
    <ChatPage groupId={groupId}>
      <HeaderedPage
        title={t('title_vote_list')}
        buttonsWidth={ADD_WIDTH}
        buttons={
          <MySecondaryButton
            title={t('title_announcement_list_add')}
            icon={<Plus size={normalize(16)} color={color.text[80]} />}
            heightType={normalize(30)}
            style={[styles.add, { borderColor: color.interface[40] }]}
            styleTitle={styles.addTitle}
            onPress={() => navigate(ScreenConstant.CREATE_VOTE_SCREEN, { groupId })}
          />
        }
      >
        <VoteListComponent groupId={groupId} />
      </HeaderedPage>
    </ChatPage>
  );
}

/**
 * Built once on loading, so the border colour, which depends on the theme, is added at render.
 */
const styles = StyleSheet.create({
  add: { maxWidth: ADD_WIDTH, marginHorizontal: 0, paddingHorizontal: Spacing.xls },
  addTitle: { marginHorizontal: Spacing.xxs },
});
