/** What the demo people have posted on the map; the first number says how many days ago. */
export const demoPosts = [
  { days: 1, by: 'emma', text: 'First tomatoes on Wattle Street 🍅 They taste of nothing yet, but they look proud.', picture: 'garden.svg', at: [-37.7662, 144.9612], liked: ['daniel', 'sofia', 'ruth'], comments: [['daniel', 'Mine are still thinking about it'], ['ruth', 'Feed them, darling. Comfrey!']] },
  { days: 2, by: 'minji', text: '연남동 골목, 오늘의 라떼. 창가 자리 비었어요.', picture: 'latte.svg', at: [37.5606, 126.9256], liked: ['seojun', 'emma'], comments: [['seojun', '하트가 똑바로 섰네요!']] },
  { days: 3, by: 'linh', text: 'Biển Mỹ Khê sáng sớm, chưa có ai. Chỉ có mình, con trai và một con còng gió.', picture: 'beach.svg', at: [16.0603, 108.2472], liked: ['tuan', 'mai', 'emma', 'minji'], comments: [['emma', 'I can hear this picture']] },
  { days: 4, by: 'kenji', text: 'シャーブルック森林。コトドリの声が聞こえました。', picture: 'trail.svg', at: [-37.8853, 145.3597], liked: ['emma', 'omar'], comments: [] },
  { days: 6, by: 'jack', text: 'Merri Creek trail is open again. Mind the ducks, they don’t mind you.', picture: 'bike.svg', at: [-37.7689, 144.9782], liked: ['emma'], comments: [['sofia', '¿Los patos tienen preferencia?'], ['jack', 'The ducks always have right of way']] },
  { days: 8, by: 'omar', text: 'مباراة جميلة اليوم. Beautiful game today, thank you Rovers.', picture: 'pitch.svg', at: [-37.7581, 144.9585], liked: ['daniel', 'emma', 'sofia', 'kenji'], comments: [] },
  { days: 10, by: 'sofia', text: 'Atardecer en St Kilda. Casi, casi como en casa.', picture: 'sunset.svg', at: [-37.8679, 144.9741], liked: ['omar', 'emma'], comments: [] },
] as const; // prettier-ignore
