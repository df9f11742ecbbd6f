import { useNavigation } from '@react-navigation/core';
import { Path, Rect } from 'react-native-svg';
import { useTranslation } from '@/core/i18n/useTranslation';
import { Invitation } from '../empty/Invitation';
import { MyHeader } from '../headers/MyHeader';
import { MySafeAreaView } from '../layout/containers';
import { Scene } from '../pictures/Scene';
import { useTheme } from '../theme/ThemeProvider';

/** A phone with a sticking plaster on it. */
const PlasterPicture = () => (
  <Scene>
    {({ paper, sun, brand }) => (
      <>
        <Rect x={70} y={28} width={60} height={98} rx={10} fill={paper} />
        <Path d="M93 117h14" />
        <Path d="M82 44h22M82 53h12" stroke={brand} />
        <Path d="M76 86l42-24a10 10 0 0 1 10 17l-42 24a10 10 0 0 1-10-17z" fill={sun} />
        <Path d="M89 79l10 17M105 70l10 17" />
      </>
    )}
  </Scene>
);

/** The fallback for a screen that failed to render. In a tab, the user can leave by the tab bar. */
export function FailedScreen({ text, onRetry }: { text?: string; onRetry: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const navigation = useNavigation();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      {navigation.canGoBack() && <MyHeader hideLine />}
      <Invitation text={text ?? t('msg_something_wrong')} button={t('btn_splash_retry')} onPress={onRetry}>
        <PlasterPicture />
      </Invitation>
    </MySafeAreaView>
  );
}
