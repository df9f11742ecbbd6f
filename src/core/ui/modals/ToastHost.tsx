import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useImperativeHandle, useRef, useState } from 'react';
import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { toastRef, type Toast, type ToastType } from '@/core/utils/feedback';
import { normalize, RadiusSizes, Spacing } from '../sizes';
import { MyTextMediumSm, MyTextXsGray } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { FadingView } from './FadingView';

const DEFAULT_TIME = 4000;
const ICON_SIZE = normalize(22);

function ToastCard({ title, desc, icon, edge }: Omit<Toast, 'type'> & { icon: ReactNode; edge: string }) {
  const { color } = useTheme();
  return (
    <View
      role="alert"
      aria-live="assertive"
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: Spacing.xsm,
        padding: Spacing.sm,
        borderRadius: RadiusSizes.md,
        borderStartWidth: normalize(4),
        borderStartColor: edge,
        backgroundColor: color.background.primary,
        boxShadow: '0px 4px 16px rgba(0, 0, 0, 0.18)',
      }}
    >
      {icon}
      <View style={{ flex: 1 }}>
        <MyTextMediumSm>{title}</MyTextMediumSm>
        {desc ? <MyTextXsGray>{desc}</MyTextXsGray> : null}
      </View>
    </View>
  );
}

function SuccessToast(toast: Toast) {
  const { secondaryGreen } = useTheme().color;
  return <ToastCard {...toast} edge={secondaryGreen} icon={<CircleCheck size={ICON_SIZE} color={secondaryGreen} />} />;
}

function ErrorToast(toast: Toast) {
  const { primary } = useTheme().color.accents;
  return <ToastCard {...toast} edge={primary} icon={<CircleAlert size={ICON_SIZE} color={primary} />} />;
}

/** The component for each toast type. */
export const toastConfig: Record<ToastType, (toast: Toast) => ReactNode> = { success: SuccessToast, error: ErrorToast };

/** Mounted once, after the navigation container. A new toast replaces the current one; a tap dismisses it. */
export function ToastHost() {
  const { top } = useSafeAreaInsets();
  const [shown, setShown] = useState<Toast & { id: number }>();
  const hideTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useImperativeHandle(toastRef, () => {
    const hide = () => setShown(undefined);
    let lastId = 0;
    return {
      show(toast, visibilityTime = DEFAULT_TIME) {
        lastId += 1;
        setShown({ ...toast, id: lastId });
        clearTimeout(hideTimer.current);
        hideTimer.current = setTimeout(hide, visibilityTime);
      },
      hide,
    };
  }, []);

  if (!shown) return null;
  const ToastOfKind = toastConfig[shown.type];
  return (
    <FadingView
      key={shown.id}
      duration={200}
      fromAbove
      style={{ position: 'absolute', top: top + Spacing.xs, left: Spacing.md, right: Spacing.md, zIndex: 1 }}
    >
      <Pressable onPress={() => setShown(undefined)}>
        <ToastOfKind {...shown} />
      </Pressable>
    </FadingView>
  );
}
