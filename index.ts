// Strong random numbers come first: ids are made while other modules load.
import '@/core/platform/random';
import '@/core/platform/expoGlobals';
import { registerRootComponent } from 'expo';
import { App } from '@/app/App';
import { launchScreen } from '@/core/platform/launchScreen';
import { laterScriptArrived } from '@/core/utils/laterCode';
import * as forDevelopers from './bench/openWorkshop';

// Nothing, in builds for people.
const workshop = forDevelopers.workshop as typeof forDevelopers.workshop | undefined;

if (workshop?.isAskedFor()) {
  void workshop.open();
} else {
  launchScreen.keep();
  registerRootComponent(App);
  if (workshop) void laterScriptArrived.then(workshop.addToApp);
}
