import { expect, test, vi } from 'vitest';
import { rememberCopy } from '@/core/utils/actions/savedCopies';
import { saveFiles } from '@/core/utils/actions/saveFiles';
import { getCurrentPhotoList } from '@/features/media/data/cameraRollSelectors';
import { useDownloadAlbum } from './downloadAlbum';

vi.mock(import('@/core/utils/actions/saveFiles'));
vi.mock(import('@/features/media/data/cameraRollSelectors'));

test('a browser also downloads what was chosen or drawn there, but not again what it has downloaded', async () => {
  vi.mocked(saveFiles).mockResolvedValue();
  const names = ['chosen.jpg', 'drawn.png', 'saved.jpg'];
  vi.mocked(getCurrentPhotoList).mockReturnValue(names.map(name => ({ uri: `file:///${name}`, name })));
  rememberCopy('file:///saved.jpg', 'https://media.example/photo/3.jpg');
  const images = names.map((origin_name, i) => ({ url: `${i + 1}.jpg`, origin_name }));
  await useDownloadAlbum('album', images);
  expect(vi.mocked(saveFiles).mock.calls[0]![0].map(({ url }) => url)).toEqual(['1.jpg', '2.jpg']);
});
