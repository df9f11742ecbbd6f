import { useRef, useState } from 'react';
import { View } from 'react-native';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { globalStyles } from '@/core/ui/globalStyles';
import { Spacing } from '@/core/ui/sizes';
import { AreaSelectionView, type AreaSelectionHandle } from '@/features/addresses/components/AreaSelectionView';
import { tell } from './Example';

/** The two panes of the area picker, with the longest lists that it has. */
export function AreaSection() {
  const [country, setCountry] = useState('KR');
  const area = useRef<AreaSelectionHandle>(null);
  function apply() {
    const chosen = area.current?.getData();
    if (chosen) tell(chosen.map(({ en, children }) => [en, children?.length ?? 'all']));
  }
  return (
    <View style={globalStyles.fill}>
      <View style={{ flexDirection: 'row', gap: Spacing.xs, padding: Spacing.xs }}>
        {['KR', 'VN', 'AU'].map(code => (
          <MyPrimaryButton key={code} title={code} style={globalStyles.fill} onPress={() => setCountry(code)} />
        ))}
        <MyPrimaryButton title="Apply" style={globalStyles.fill} onPress={apply} />
      </View>
      <AreaSelectionView ref={area} country={country} />
    </View>
  );
}
