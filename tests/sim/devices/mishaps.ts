/*
 * Disturbs single devices, their connections and the shared clock while other steps may still be
 * running, so that resending and catching up get exercised.
 */
import type { Steps, World } from './world';

/** What happens to devices and their lines. */
export const mishaps = (world: World): Steps => ({
  goOffline: [
    4,
    device => {
      device.isOffline = true;
      device.client.goOffline();
    },
  ],
  goOnline: [
    8,
    async device => {
      if (!device.isOffline) return;
      // Both flags change before the client reconnects, so whatever the connection starts already
      // finds the device online.
      device.isOffline = false;
      device.app.globalVariable.isInternetReachable = true;
      await device.client.goOnline();
    },
  ],
  cutLine: [4, device => void world.server.backend.live.cut(device.uid)],
  loseAnswer: [10, device => world.disturb(device, 'lost_answer')],
  slowAnswer: [8, device => world.disturb(device, 'slow_answer', 20 + world.random.below(200))],
  failRequest: [3, device => world.disturb(device, 'refused', 500)],
  daysPass: [3, () => world.letDaysPass(world.chance(0.8) ? 1 + world.random.below(3) : -1)],
  restart: [1.5, device => device.restart()],
});
