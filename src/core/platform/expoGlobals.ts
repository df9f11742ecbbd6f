// Installs Expo's globals, such as the loader behind `import()`. It has a file of its own, because the bundler defers a
// bare import too if the same file also imports names from that module.
import 'expo';
