/*
 * Shows an invitation with a drawing of two figures where a list of friends would be. The sign-in
 * state changes only the text of the button; a press does the same in both cases.
 */
import { Circle, Path } from 'react-native-svg';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { Invitation } from '@/core/ui/empty/Invitation';
import { Scene } from '@/core/ui/pictures/Scene';

/**
 * The navigation is handed to the login gate instead of being called directly, so one handler
 * serves both button texts.
 */
const openSearch = () => requireLoginAndRun(() => navigate(ScreenConstant.SEARCH_FRIEND_SCREEN));

/** In place of the friends that somebody doesn't have yet, or that are there once they have signed in. */
export function NoFriends({ isSignedIn }: { isSignedIn: boolean }) {
  const { t } = useTranslation();
  // Later shapes cover earlier ones: the left figure comes last and hides the right one where
  // their bodies overlap, from x 95 to 107.
  return (
    <Invitation
      text={t('title_connect_with_friend')}
      button={t(isSignedIn ? 'title_friend_add_friend' : 'btn_login')}
      onPress={openSearch}
    >
      <Scene>
        {({ paper, brand, sun }) => (
          <>
            <Circle cx={122} cy={66} r={15} fill={paper} />
            <Path d="M95 124c0-22 10-33 27-33s29 11 29 33z" fill={sun} />
            <Circle cx={78} cy={74} r={15} fill={paper} />
            <Path d="M49 126c0-20 11-31 29-31s29 11 29 31z" fill={brand} />
          </>
        )}
      </Scene>
    </Invitation>
  );
}
