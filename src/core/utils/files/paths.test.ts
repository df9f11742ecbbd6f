import { expect, test } from 'vitest';
import {
  getFileName,
  getFileNameIncludedExtension,
  getFileExtension,
  getFileNameIgnoreExtension,
  getRealPath,
  convertLocalIdentifierToAssetLibrary,
} from './paths';

// A query string stays in the name and in the extension ("jpg?w=1"). ".profile" has an extension,
// but keeps its whole name as stem.
test.each([
  ['archive.tar.GZ', 'archive.tar.GZ', 'gz', 'archive.tar'],
  ['README', 'README', '', 'README'],
  ['dir.old/file', 'file', '', 'file'],
  ['C:\\photos\\x.JPG', 'x.JPG', 'jpg', 'x'],
  ['https://host/x.jpg?w=1', 'x.jpg?w=1', 'jpg?w=1', 'x'],
  ['.profile', '.profile', 'profile', '.profile'],
  [undefined, '', '', ''],
])('%s is taken apart', (path, name, extension, stem) => {
  expect([getFileName(path), getFileExtension(path), getFileNameIgnoreExtension(path)]).toEqual([
    name,
    extension,
    stem,
  ]);
});

test('only the plain slash ends a folder where the extension is wanted, too', () => {
  expect(getFileNameIncludedExtension('a\\b/c\\d.png')).toBe('c\\d.png');
});

test('paths of the shared storage become addresses', () => {
  expect(getRealPath('/storage/emulated/0/a.png')).toBe('file:///storage/emulated/0/a.png');
  expect(getRealPath('content://media/1')).toBe('content://media/1');
  expect(convertLocalIdentifierToAssetLibrary('id', 'name')).toBe('id');
});
