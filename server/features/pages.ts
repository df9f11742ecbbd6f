/** Pages that the app shows in its web view, by service and path. */
const texts: Record<string, { title: string; paragraphs: string[] }> = {
  'social/general-terms': {
    title: 'Terms of use',
    paragraphs: [
      'This is the local back-end of VemoChat. It runs on your own computer, for trying out and for building the app.',
      'What you write here stays in a folder on this computer. Nothing is sent anywhere else.',
      'Be kind to one another. Don’t share what isn’t yours to share.',
    ],
  },
  'social/policy': {
    title: 'Privacy policy',
    paragraphs: [
      'The server keeps your name, your number, your messages and the pictures that you send, so that your devices can show them.',
      'Your password never leaves your device as you type it. Your position is kept only if you share it, and goes when you take it back.',
      'Delete your account in the settings, and 30 days later everything that names you is gone.',
    ],
  },
  'social/personal-information-handling-terms': {
    title: 'How personal information is handled',
    paragraphs: [
      'Collected: name, phone number, and what you add to your profile.',
      'Used: to sign you in, and to let your friends find you in the way that your privacy settings allow.',
      'Kept: until you delete your account.',
    ],
  },
  'social/support-center': {
    title: 'Help',
    paragraphs: [
      'A message shows a warning sign? It hasn’t been sent yet. It goes out by itself as soon as there is a connection.',
      'You have changed your phone? Sign in with your number and password: your chats are there again.',
      'Anything else: write to us from “Customer Service” in the settings.',
    ],
  },
  'social/delete-account-terms': {
    title: 'Before you delete your account',
    paragraphs: [
      'Your account is closed at once and removed for good after 30 days. Sign in within that time, and it is yours again.',
      'Messages that you have sent stay with those who received them, without your name.',
      'Points in your wallet are lost.',
    ],
  },
  'social/location-guide': {
    title: 'Photos that know where they were taken',
    paragraphs: [
      'Open your camera’s settings and turn on “Location tags”.',
      'From then on, photos that you share on the map find their place by themselves.',
    ],
  },
  'social/introduction': {
    title: 'VemoChat',
    paragraphs: ['Chats, plans and places, in one app and in your language.'],
  },
};

const style = `body{font:16px/1.6 system-ui,sans-serif;margin:0 auto;max-width:40rem;padding:1.25rem;color:#222;background:#fff}
h1{font-size:1.35rem;line-height:1.3}@media(prefers-color-scheme:dark){body{color:#eee;background:#16161a}}`;

export function findPage(name: string): string | undefined {
  const page = texts[name];
  if (!page) return undefined;
  const paragraphs = page.paragraphs.map(paragraph => `<p>${paragraph}</p>`).join('');
  return `<!doctype html><html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${page.title}</title><style>${style}</style></head><body><h1>${page.title}</h1>${paragraphs}</body></html>`;
}
