/*
 * Fills an empty chat list with a picture, a sentence and one button, which leads to the friend
 * search or to the login.
 */
import { Path } from 'react-native-svg';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { Invitation } from '@/core/ui/empty/Invitation';
import { Scene } from '@/core/ui/pictures/Scene';

/** Chats begin with people: either there are none yet, or nobody is signed in. */
export function NoChats({ isSignedIn }: { isSignedIn: boolean }) {
  const { t } = useTranslation();
  // The same flag picks the button's label and its target, so the two must be changed together.
  // The sentence and the drawing are the same in both cases.
  return (
    <Invitation
      text={t('title_connect_with_friend')}
      button={t(isSignedIn ? 'title_friend_friend' : 'btn_login')}
      onPress={() => navigate(isSignedIn ? ScreenConstant.FRIEND_SEARCH_SCREEN : ScreenConstant.LOGIN)}
    >
      <Scene>
        {({ paper, sun }) => (
          <>
            <Path d="M102 78h42q10 0 10 10v20q0 10-10 10v12l-14-12h-28q-10 0-10-10V88q0-10 10-10z" fill={sun} />
            <Path d="M56 46h54q10 0 10 10v26q0 10-10 10H74l-16 14V92h-2q-10 0-10-10V56q0-10 10-10z" fill={paper} />
            <Path d="M62 62h42M62 76h26" />
          </>
        )}
      </Scene>
    </Invitation>
  );
}
