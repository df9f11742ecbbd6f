/** Screens and modals whose code is loaded when they first open. Once it is loaded they render at once. */
import { useEffect, useLayoutEffect, type ComponentType } from 'react';
import { useStore } from 'zustand';
import type { Feature } from '@/core/feature';
import i18n from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { showError } from '@/core/utils/feedback';
import { laterCode, type LaterCode, type Load } from '@/core/utils/laterCode';
import { FailedScreen } from '../errors/FailedScreen';
import { FocusTitleOnMount } from '../focus/ScreenFocus';
import { HomeLoading } from '../lists/screenStates';
import type { ModalName } from '../modals/modalNames';
import { closeModal, registerModals } from '../modals/modalRegistry';
import { useTheme } from '../theme/ThemeProvider';

const warn = (error: unknown) => console.warn('CheckCode: a screen or modal could not be loaded', error);

// Not React.lazy: it remembers a failure for good, and keeps its fallback up for 300 ms.
function LazyScreen<Props extends object>({ code, props }: { code: LaterCode<ComponentType<Props>>; props: Props }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { value: Screen, hasFailed } = useStore(code.state);
  useLayoutEffect(() => void code.load().catch(warn), [code]);

  if (Screen)
    return (
      <>
        <Screen {...props} />
        <FocusTitleOnMount />
      </>
    );
  if (hasFailed)
    return <FailedScreen text={t('msg_splash_network_error')} onRetry={() => void code.load().catch(warn)} />;
  return <HomeLoading style={{ backgroundColor: color.background.primary }} />;
}

export function lazyScreen<Props extends object = object>(code: LaterCode<ComponentType<Props>>): ComponentType<Props> {
  return props => <LazyScreen code={code} props={props} />;
}

interface LazyModalProps {
  name: ModalName;
  code: LaterCode<ComponentType<never>>;
  props: object;
}

function LazyModal({ name, code, props }: LazyModalProps) {
  const Modal = useStore(code.state).value as ComponentType | undefined;
  useEffect(() => {
    code.load().catch(error => {
      warn(error);
      closeModal(name);
      showError(i18n.t('msg_splash_network_error'));
    });
  }, [code, name]);
  return Modal && <Modal {...props} />;
}

/** A modal whose code can't be loaded closes with an error toast. Opening it again retries. */
export function registerLazyModals(modals: Feature['modals'] = {}) {
  for (const [name, load] of Object.entries(modals) as [ModalName, Load<ComponentType<never>>][]) {
    const code = laterCode(load);
    registerModals({ [name]: (props: object) => <LazyModal name={name} code={code} props={props} /> });
  }
}
