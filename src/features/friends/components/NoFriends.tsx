import { StyleSheet } from 'react-native';
import { Circle, Path } from 'react-native-svg';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyContainerCenter } from '@/core/ui/layout/containers';
import { Scene } from '@/core/ui/pictures/Scene';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium } from '@/core/ui/text/textVariants';

const openSearch = () => requireLoginAndRun(() => navigate(ScreenConstant.SEARCH_FRIEND_SCREEN));

/** In place of the friends that somebody doesn't have yet, or that are there once they have signed in. */
export function NoFriends({ isSignedIn }: { isSignedIn: boolean }) {
  const { t } = useTranslation();
  return (
    <MyContainerCenter style={styles.page}>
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
      <MyTextMedium style={styles.text}>{t('title_connect_with_friend')}</MyTextMedium>
      <MyPrimaryButton
        title={t(isSignedIn ? 'title_friend_add_friend' : 'btn_login')}
        style={styles.button}
        onPress={openSearch}
      />
    </MyContainerCenter>
  );
}

const styles = StyleSheet.create({
  page: { gap: Spacing.xsl, padding: Spacing.xsl },
  text: { textAlign: 'center' },
  button: { width: normalize(200) },
});
