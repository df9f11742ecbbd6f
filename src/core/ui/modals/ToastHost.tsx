import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useId, useImperativeHandle, useLayoutEffect } from 'react';
import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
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

/** The toast that is shown, and the open modals, the topmost one last. */
const toasts = createStore<{ shown?: Toast & { id: number }; modals: readonly string[] }>(() => ({ modals: [] }));

const hide = () => toasts.setState({ shown: undefined });

function ShownToast({ isInModal, ...toast }: Toast & { isInModal: boolean }) {
  const { top } = useSafeAreaInsets();
  const place = {
    position: 'absolute',
    top: top + Spacing.xs,
    left: Spacing.md,
    right: Spacing.md,
    zIndex: 1,
  } as const;
  const ToastOfKind = toastConfig[toast.type];
  const card = (
    <Pressable onPress={hide}>
      <ToastOfKind {...toast} />
    </Pressable>
  );
  // On Android, a modal that closes while Reanimated lets something in it fade out can freeze the app.
  if (isInModal) return <View style={place}>{card}</View>;
  return (
    <FadingView duration={200} fromAbove style={place}>
      {card}
    </FadingView>
  );
}

/** A modal covers whatever lies below it, also for screen readers. So the topmost one shows the toast, or else the root. */
function ToastIn({ modal }: { modal?: string }) {
  const shown = useStore(toasts, ({ shown, modals }) => (modals.at(-1) === modal ? shown : undefined));
  return shown && <ShownToast key={shown.id} isInModal={modal !== undefined} {...shown} />;
}

/** Goes into each modal while it is open. */
export function ModalToast() {
  const own = useId();
  useLayoutEffect(() => {
    toasts.setState(({ modals }) => ({ modals: [...modals, own] }));
    return () => toasts.setState(({ modals }) => ({ modals: modals.filter(other => other !== own) }));
  }, [own]);
  return <ToastIn modal={own} />;
}

/** Mounted once, after the navigation container. A new toast replaces the current one; a tap dismisses it. */
export function ToastHost() {
  useImperativeHandle(toastRef, () => {
    let hideTimer: ReturnType<typeof setTimeout>;
    let lastId = 0;
    return {
      show(toast, visibilityTime = DEFAULT_TIME) {
        lastId += 1;
        toasts.setState({ shown: { ...toast, id: lastId } });
        clearTimeout(hideTimer);
        hideTimer = setTimeout(hide, visibilityTime);
      },
      hide,
    };
  }, []);
  return <ToastIn />;
}
