import { Text, View } from 'react-native';

export function App() {
  return (
    <View>
      <Text>VemoChat</Text>
    </View>
  );
}
