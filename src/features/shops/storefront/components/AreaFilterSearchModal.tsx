/*
 * Lets a customer pick districts and hands them to onApply. The choice is a draft in `chosen`:
 * MyDistrictSelection writes it through onSelected, and reports through onChange whether the apply
 * button must be disabled. Nothing reaches the parent before the customer applies or refreshes.
 * When `visible` changes, the draft is brought back in line with `data`.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize } from '@/core/ui/sizes';
import type { AreaValue } from '../functions/filterSearch';
import { FilterSearchContainerModal } from './FilterSearchContainerModal';
import { MyDistrictSelection, type DistrictSelectionHandle } from './MyDistrictSelection';

interface AreaFilterProps {
  /** What is chosen so far. */
  data?: AreaValue;
  onApply?: (chosen?: AreaValue) => void;
}

/**
 * Merges this modal's props into the registry's own ModalProps type.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    DISTRICTS_FILTER_SEARCH: AreaFilterProps;
  }
}

const close = () => closeModal(ModalName.AREA_FILTER_SEARCH);

/** Narrows a search to districts of one province. */
export function AreaFilterSearchModal({ visible, data, onApply }: AreaFilterProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const chooser = useRef<DistrictSelectionHandle>(null);
  const [chosen, setChosen] = useState(data);
  const [isEmpty, setIsEmpty] = useState(true);

  const hasData = !!data?.children?.length;
  const [wasVisible, setWasVisible] = useState(visible);
  // Setting state while rendering makes React render again before it goes on to the children, so
  // they don't appear with the old draft. The comparison with wasVisible keeps this from looping.
  if (wasVisible !== visible) {
    setWasVisible(visible);
    if (hasData) setChosen(data);
  }
  // As an effect event it reads the latest hasData without being a dependency. If hasData were
  // one, the effect would also run when `data` changes, not just when `visible` does.
  const clearOld = useEffectEvent(() => {
    if (!hasData) chooser.current?.clear();
  });
  // The chooser's ref is filled only after rendering, so clearing it can't be done in the block
  // above.
  useEffect(() => clearOld(), [visible]);

  return (
    <FilterSearchContainerModal
      visible={visible}
      title={t('title_popup_area_filter_search')}
      refreshTitle={t('btn_popup_area_filter_search_refresh')}
      maxHeightContainerView={normalize(250)}
      disableApplyButton={isEmpty}
      onClose={close}
      onApply={() => {
        onApply?.(chosen);
        // `data` is still the old prop here. A newly applied choice comes back as a prop and is
        // taken up when `visible` changes.
        setChosen(data);
        close();
      }}
      onRefresh={() => {
        chooser.current?.clear();
        // Called without a value, which tells the parent that no area is chosen.
        onApply?.();
        close();
      }}
      componentContent={
        <MyDistrictSelection
          ref={chooser}
          isSingleSelect={false}
          isFocusProvinceDefault={false}
          province={data}
          district={data?.children}
          onSelected={(province, children) =>
            setChosen(province && { id: province.id, en: province.en, ko: province.ko, children })
          }
          onChange={setIsEmpty}
        />
      }
    />
  );
}
