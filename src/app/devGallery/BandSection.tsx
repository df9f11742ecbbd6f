import { useState } from 'react';
import { View } from 'react-native';
import { BannerCarousel, BannerMode } from '@/core/ui/carousel/BannerCarousel';
import { ColorPickerComponent } from '@/core/ui/colors/ColorPickerComponent';
import { normalize } from '@/core/ui/sizes';
import { MyTabTickView } from '@/core/ui/tabs/MyTabTickView';
import type { TabId } from '@/core/ui/tabs/MyTabView';
import { showToast } from '@/core/utils/feedback';
import { Example } from './Example';
import { samplePicture } from './samplePicture';

const pictures = ['#CEEBFE', '#FFE68C', '#CCEBE3', '#F9D5D4', '#E6DEF8'].map(color => ({ url: samplePicture(color) }));

const tell = (index: number) => showToast({ type: 'success', title: `Item ${index + 1}` });

const panels = ['Grid', 'Spectrum'].map(name => ({ type: name, name }));

function Colors() {
  const [panel, setPanel] = useState<TabId>('Grid');
  return (
    <Example name="Colours">
      <MyTabTickView filterTags={panels} filterTag={panel} onTabPress={setPanel} />
      <ColorPickerComponent isGrid={panel === 'Grid'} initialColor="#8653F5" />
    </Example>
  );
}

/** Carousels and colour pickers. */
export const BandSection = () => (
  <>
    <Example name="A post's pictures">
      <BannerCarousel items={pictures} height={normalize(160)} autoPlay={false} onPress={tell} />
    </Example>
    <Example name="From the third on, with a gap">
      <BannerCarousel
        items={pictures}
        carouselType={BannerMode.LARGE_PARALLAX}
        resizeMode="contain"
        defaultIndex={2}
        autoPlay={false}
        onPress={tell}
      />
    </Example>
    <Example name="Two that move by themselves, smaller at the sides">
      <BannerCarousel
        items={pictures.slice(0, 2)}
        carouselType={BannerMode.SMALL_PARALLAX}
        height={normalize(120)}
        needShowPausePlus
      />
    </Example>
    <Example name="One that can't be shown, and none">
      <View style={{ gap: normalize(8) }}>
        <BannerCarousel items={[{ url: 'missing.mp4' }]} height={normalize(100)} />
        <BannerCarousel height={normalize(100)} />
      </View>
    </Example>
    <Colors />
  </>
);
