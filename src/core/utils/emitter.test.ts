import { expect, test, vi } from 'vitest';
import { EmitEventConstant, myEmitter } from './emitter';

test('listeners hear an event at once and in their order, and one that fails stops nobody', () => {
  const heard: string[] = [];
  const first = (payload: string) => heard.push(`first ${payload}`);
  const failing = () => {
    throw new Error('broken');
  };
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  myEmitter.emit('PING', 'too early');
  myEmitter.addListener('PING', first).addListener('PING', failing);
  myEmitter.addListener('PING', (payload: string) => heard.push(`second ${payload}`));
  myEmitter.emit('PING', 'a');
  myEmitter.off('PING', first);
  myEmitter.emit('PING', 'b');
  expect(heard).toEqual(['first a', 'second a', 'second b']);
  expect(log).toHaveBeenCalledTimes(2);
});

test('a listener that goes while an event is told leaves the others theirs', () => {
  const heard: string[] = [];
  const once = () => {
    heard.push('once');
    myEmitter.off('ONCE', once);
  };
  myEmitter.addListener('ONCE', once).addListener('ONCE', () => heard.push('always'));
  myEmitter.emit('ONCE');
  myEmitter.emit('ONCE');
  expect(heard).toEqual(['once', 'always', 'always']);
});

test('one event travels under another name than its own', () => {
  const differing = Object.entries(EmitEventConstant).filter(([name, value]) => name !== value);
  expect(differing).toEqual([['DELETED_COMMENT', 'DELETE_COMMENT']]);
});
