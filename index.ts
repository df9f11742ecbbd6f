// Strong random numbers come first: ids are made while other modules load.
import '@/core/platform/random';
import { registerRootComponent } from 'expo';
import { App } from '@/app/App';

registerRootComponent(App);
