import Landmark from 'lucide-react-native/icons/landmark';
import { View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySvgUri } from '@/core/ui/images/MySvgUri';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';

/** `size` is in design points. */
export function BankIcon({ icon, size }: { icon: string | null | undefined; size: number }) {
  const { color } = useTheme();
  const uri = getImageUrl(icon);
  const side = normalize(size);
  return (
    <View aria-hidden style={[globalStyles.center, { width: side, height: side }]}>
      {uri ? (
        // The key keeps a reused row from showing another bank's icon while its own loads.
        <MySvgUri key={uri} uri={uri} width={side} height={side} />
      ) : (
        <Landmark size={side * 0.6} color={color.interface[60]} />
      )}
    </View>
  );
}
