import type { Page } from '@playwright/test';
import { wait } from '@/core/utils/timing';
import { notify } from '@server/features/notifications';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { expect } from './app';

const [emma, daniel] = [personByKey('emma'), personByKey('daniel')];

const DRAWER = 'drawer';

/** The app ignores a tap that follows another within a second, so that a double tap opens one screen. */
const TAP_GUARD = 1100;

/** A test can't see or tap the system's notifications, so the page gets a drawer that it can. */
export async function installDrawer(page: Page) {
  await page.evaluate(name => {
    const drawer = new Set<object>();
    class Shown {
      static permission = 'granted';
      body?: string;
      constructor(_title: string, { body }: NotificationOptions) {
        this.body = body;
        drawer.add(this);
      }
      close() {
        drawer.delete(this);
      }
    }
    Object.assign(window, { Notification: Shown, [name]: drawer });
  }, DRAWER);
  const shown = () =>
    page.evaluate(name => Array.from(Reflect.get(window, name) as Set<Notification>, ({ body }) => body), DRAWER);
  let lastTap = 0;
  /** Taps the notification whose text begins like this. */
  async function tap(body: string) {
    await expect.poll(shown).toContainEqual(expect.stringContaining(body));
    await wait(lastTap + TAP_GUARD - Date.now());
    await page.evaluate(
      ([name, wanted]) =>
        [...(Reflect.get(window, name!) as Set<Notification>)]
          .find(one => one.body.startsWith(wanted!))
          ?.onclick?.call(null!, null!),
      [DRAWER, body],
    );
    lastTap = Date.now();
  }
  return { shown, tap };
}

/** Emma's device: registered for pushes that show what was said, listening, and with its unread messages counted. */
export async function whenReachable(page: Page, server: RunningServer) {
  server.backend.db.run(`UPDATE people SET settings = '{"accept_preview_message":true}' WHERE id = ?`, emma.id);
  await expect.poll(() => server.backend.db.all('SELECT 1 FROM push_devices')).toHaveLength(1);
  await expect.poll(() => server.backend.log.list().map(({ path }) => path)).toContain('Register');
  await expect(page).toHaveTitle(/^\(\d+\) VemoChat$/);
}

/** Emma hears of something from Daniel. */
export const announce = (server: RunningServer, body: string, data: Record<string, string>) =>
  server.backend.write(() => notify(server.backend, emma.id, daniel.name, body, data));
