/*
 * Checks the order in which the shared emitter delivers, and what happens when a listener throws
 * or removes itself. Listeners stay on the singleton after a test, so each test that emits has an
 * event name of its own.
 */
import { expect, test, vi } from 'vitest';
import { EmitEventConstant, myEmitter } from './emitter';

/**
 * This merges into the real interface, for types only. `undefined` as a payload makes the argument
 * optional, so `emit('ONCE')` compiles.
 */
declare module './emitter' {
  interface EventPayloads {
    PING: string;
    ONCE: undefined;
  }
}

test('listeners are called synchronously and in order, and one that throws stops no other', () => {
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
  // One failure for each of 'a' and 'b'; 'too early' had no listener yet.
  expect(log).toHaveBeenCalledTimes(2);
});

test('removing a listener during an emit does not skip the others', () => {
  const heard: string[] = [];
  const once = () => {
    heard.push('once');
    // `off` stores a new array, so the running loop goes on over the old one.
    myEmitter.off('ONCE', once);
  };
  myEmitter.addListener('ONCE', once).addListener('ONCE', () => heard.push('always'));
  myEmitter.emit('ONCE');
  myEmitter.emit('ONCE');
  expect(heard).toEqual(['once', 'always', 'always']);
});

test('one event has a value that differs from its key', () => {
  const differing = Object.entries(EmitEventConstant).filter(([name, value]) => name !== value);
  expect(differing).toEqual([['DELETED_COMMENT', 'DELETE_COMMENT']]);
});
