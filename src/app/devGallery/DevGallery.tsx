import { ScrollView, View } from 'react-native';
import { loadFonts } from '@/core/platform/fonts';
import { emptyPictures } from '@/core/ui/pictures/emptyPictures';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { ThemeProvider } from '@/core/ui/theme/ThemeProvider';

void loadFonts();
export function DevGallery() {
  const dark = location.search.includes('dark');
  return (
    <ThemeProvider mode={dark ? 'dark' : 'light'}>
        <ScrollView>
        <View style={{ flexDirection: 'row', flexWrap: 'wrap' }}>
          {Object.entries(emptyPictures).map(([name, Picture]) => <View key={name} style={{alignItems: 'center'}}><Picture /><MyTextXs>{name}</MyTextXs></View>)}
        </View></ScrollView>
    </ThemeProvider>
  );
}
