import { expect, test, vi } from 'vitest';
import { mount } from '@tests/helpers/mount';
import { ListCell } from './ListCell.web';

type Row = Element & { __reactLayoutHandler(event: object): void };

test('a size that comes after its row has gone is no error, neither to the list nor to the app', async () => {
  const heard = vi.fn();
  const view = await mount(<ListCell index={0} onLayout={heard} />);
  const row = document.querySelector<Row>('body > div > div')!;
  row.__reactLayoutHandler({});
  expect(heard).toHaveBeenCalledOnce();

  heard.mockImplementationOnce(() => {
    throw new Error('index out of bounds, not enough layouts');
  });
  row.__reactLayoutHandler({});
  heard.mockImplementationOnce(() => {
    throw new Error('Another');
  });
  expect(() => row.__reactLayoutHandler({})).toThrow('Another');

  await view.unmount();
  row.__reactLayoutHandler({});
  expect(heard).toHaveBeenCalledTimes(3);
});
