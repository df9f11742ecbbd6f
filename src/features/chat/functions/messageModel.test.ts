import { expect, test } from 'vitest';
import { FileDataModel, MessageModel } from './messageModel';

test('a text message starts as sending, without a number, and without blanks around its text', () => {
  const message = MessageModel.generateTextMessage('g', 'me', ' \n hi \n', undefined, ['ann']);
  expect(message).toMatchObject({ group_id: 'g', type: 'TEXT', state: 'SENDING', mentions: ['ann'] });
  expect(message.content?.message).toBe('hi');
  expect(message).not.toHaveProperty('message_id');
  expect(message).not.toHaveProperty('schedule_at');
  const at = new Date(2030, 1, 1);
  expect(MessageModel.generateTextMessage('g', 'me', 'x', null, [], at).schedule_at).toEqual(at);
});

test('files that exist already are sent only when none is picked', () => {
  const kept = [{ id: 'a' }, { id: 'b' }];
  const note = (files: object[]) => MessageModel.generateExtendMessage('t', 'g', 'me', null, null, files, [], kept);
  expect(note([]).content?.files).toEqual(kept);
  expect(note([{ uri: 'file:///x', name: 'x' }]).content?.files).toMatchObject([{ origin_name: 'x' }]);
  expect(MessageModel.generateFileMessage('g', 'me', [], true)).toMatchObject({
    type: 'DOCUMENT',
    content: { files: [] },
  });
});

test('a picked picture is sent as it was cropped, and keeps its shape', () => {
  const picked = { uri: 'file:///whole', cropUri: 'file:///part', width: 1080, height: 1920 };
  const file = FileDataModel.generateFileDataFromSelectedFile(picked);
  expect(file).toMatchObject({ url: 'file:///part', localPath: 'file:///whole', ratio: 0.5625, duration: 0 });
  expect(FileDataModel.generateFileDataFromSelectedFile({ uri: 'file:///x' }).ratio).toBe(1);
});

test('an address goes into a chat without the code of the building’s door', () => {
  const address = {
    full_name: 'Emma',
    display_address: 'Wattle Street',
    note: { deliverType: 'DELIVER', needPassCode: true, passCode: '#4711' },
  };
  const { content } = MessageModel.generateAddressMessage('g', 'me', address);
  expect(content?.data).toEqual({ ...address, note: { deliverType: 'DELIVER' } });
  expect(address.note.passCode).toBe('#4711');
});
