import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { HomeLoading } from '@/core/ui/lists/screenStates';

export const LoadingProfile = () => (
  <TitledScreen title="" hideLine>
    <HomeLoading />
  </TitledScreen>
);
