/**
 * What the demo people have said to one another.
 *
 *   @ 3d 18:05        three days ago at that time; "@ 40m" is forty minutes ago
 *   emma: Hello       somebody says something, a minute or two after the line before
 *   emma ^2: Yes      an answer to the second line above
 *   emma: [cat.svg]   pictures; one that is no picture is a document
 *   emma: Look (https://… | title | description)
 *   + 👍 jack ruth    reactions to the line above
 */
export interface Talk {
  /** A group of `groups.ts`, or two people. */
  where: string;
  script: string;
}

export const talks: Talk[] = [
  {
    where: 'clarkes',
    script: `
@ 9d 19:12
ruth: Is anybody free on Sunday? I’ve got far too many zucchini.
jack: Define “far too many”
ruth: Your father has started hiding from them.
+ 😆 emma jack
emma: I’m in. Can I bring Minji’s granola recipe? We could test it on Dad.
ruth: Of course, darling. Twelve o’clock?
jack ^1: Make it one. I ride with the boys until noon.
ruth: One it is. And Jack, bring the ladder back this time.
jack: What ladder 😇
@ 7d 12:20
emma: Running ten minutes late, the tram stopped at Moreland again.
ruth: No rush, the soup is on low.
jack: [soup.svg]
jack: It will be gone in ten minutes
emma: You wouldn’t dare
+ 😆 ruth
@ 7d 20:41
ruth: Thank you both for coming. The house is so quiet now.
ruth: Emma, you left your green jumper. It’s on the chair by the door.
emma: Keep it warm for me. And thanks for the soup ❤️
+ ❤ ruth
@ 4d 8:03
jack: Happy birthday to the best dad who doesn’t own a phone 🎂
emma: Mum, please read that out to him
ruth: I have. He says the ladder is a better present than a song.
+ 😆 emma jack
@ 4d 18:30
ruth: [cake.svg]
ruth: He blew them out in one go. Don’t let him tell you otherwise.
emma: That cake! Is it the lemon one?
ruth: Lemon, from Nana’s book.
jack: Save me the corner piece
@ 1d 17:15
emma: Mum, what was the name of the man who fixed your gutters?
ruth: Colin. Lovely man. Talks a great deal.
ruth: I’ll look for his number after the news.
@ 95m
ruth: Found it, under the zucchini list. I’ll ring him for you.
jack: Ladder returned. There is photographic evidence.
jack: [garden.svg]
`,
  },
  {
    where: 'rovers',
    script: `
@ 12d 17:30
emma: Welcome to the new season, everybody! Training is Thursdays at 6:30, Gillon Oval. Bring water and a friend.
daniel: Bringing water, two friends and banana bread
+ ❤ emma sofia omar
sofia: ¡Hola equipo! I’m Sofía, I play left wing. My English plays defence.
omar: مرحبا! Omar, midfield. My English plays everywhere, not always well 😄
kenji: 健二です。よろしくお願いします。Kenji, right back.
jack: Jack, bench
emma: Jack is our secret weapon
daniel ^1: So secret that nobody has seen it
+ 😆 emma jack kenji
@ 10d 21:02
emma: Good first session! Small bruises, big smiles. Fixtures are out:
emma: [fixtures.pdf]
kenji: Thank you. The away match on the second Saturday is at 11, correct?
emma ^1: Correct. Be there at 10:15.
sofia: ¿Quién tiene coche? I can walk, but not to Northcote
omar: I have five seats and one very old car
daniel: Dibs on the seat that works
@ 6d 14:55
daniel: [pitch.svg]
daniel: The grass is better than last year. So am I.
emma: Warm-up in five!
@ 6d 17:10
emma: 2–1!! What a start ⚽⚽
+ 👍 daniel sofia omar kenji jack
sofia: ¡Golazo de Omar!
omar: الحمد لله 😊 Kenji’s pass did all the work
kenji: いいえ、オマルさんのおかげです。
jack: I would like it noted that I held the flag with great dignity
daniel: Noted
emma: Minutes of the meeting: Jack held the flag.
@ 5d 9:20
sofia: My legs have written a letter of complaint
daniel: Banana bread is a recovery food. Science.
emma ^2: Ice, then warmth, then banana bread
@ 3d 12:00
emma: Who’s in on Thursday? React with 👍
+ 👍 daniel sofia kenji omar
omar: I come at 7, I work until 6:30
emma: No problem, we start slowly.
@ 1d 21:45
emma: Great turnout tonight, thank you! Saturday: away, Northcote, 11 o’clock. Meeting point is the tram stop at 10.
kenji: 了解です。
sofia: ¿Camiseta verde o blanca?
emma: Both, please. They sometimes wear green too.
daniel: I washed the kit. Your socks all look the same and that is now your problem.
+ 😆 sofia emma
@ 50m
omar: Forecast says rain on Saturday 🌧️
daniel: It always says rain. It’s Melbourne.
sofia: En España esto se llama invierno
`,
  },
  {
    where: 'street',
    script: `
@ 14d 18:20
daniel: Hi neighbours! I’m baking on Saturday and my oven holds more than I can eat. Sourdough for anyone who rings at number 12.
emma: Number 16 will ring 🔔
sofia: Number 9 también!
+ ❤ daniel
@ 8d 7:45
emma: Has anyone seen a ginger cat? Answers to Biscuit, and to nothing.
emma: [cat.svg]
jack: He is in my laundry basket
emma: Of course he is
jack: He has rejected my offer of breakfast and accepted my sandwich
+ 😆 daniel sofia
@ 5d 19:33
daniel: The council is asking about a bike lane on our street. Comments until the end of the month.
daniel: Here’s the page (https://www.example.org/bike-lane | A safer ride to school | What is planned, where, and how to have your say)
jack: Signed, sealed, cycled
sofia: I vote yes. Is there a word for “the door of the parked car opens and you die”?
daniel: “Dooring”
sofia: English has a word for everything except merienda
@ 2d 16:05
emma: I have a spare tomato plant. Two, if you are kind.
daniel: I am extremely kind
emma: They’re on the wall. Please water them more than you water yourselves.
@ 3h
sofia: Is the water off for you too?
daniel: Yes! The sign at the corner says back at four.
emma: I filled two pots this morning, come by if you need some.
+ 👍 sofia daniel
`,
  },
  {
    where: 'onda-staff',
    script: `
@ 11d 8:10
minji: 좋은 아침이에요! 이번 주 원두는 에티오피아 예가체프입니다.
seojun: 어제 볶은 거 향이 정말 좋아요. 복숭아 향이 나요 🍑
minji: 그럼 메뉴판에 “복숭아 향”이라고 적어 주세요.
seojun: 네, 예쁘게 적을게요
@ 8d 21:30
minji: 오늘 정산 끝! 라떼가 제일 많이 나갔어요.
minji: [latte.svg]
seojun ^1: 하트가 조금 기울었네요 😅
minji: 그게 매력이에요
+ 😆 seojun
@ 5d 9:02
seojun: 사장님, 우유 배달이 아직 안 왔어요.
minji: 전화해 볼게요. 일단 옆 가게에서 두 팩만 빌려 주세요.
seojun: 빌렸어요. 대신 아메리카노 두 잔 약속했어요.
minji: 좋은 거래네요 👍
minji: 9시 반에 도착한대요.
@ 2d 18:40
minji: 토요일 오후에 단체 손님 열두 분 예약 있어요. 케이크도 준비해야 해요.
seojun: 제가 2시까지 갈게요. 자리는 창가로 붙일까요?
minji: 네, 창가가 좋겠어요. 고마워요, 서준 씨.
+ ❤ seojun
@ 70m
seojun: 오늘 새로 온 손님이 예가체프 칭찬하고 가셨어요!
minji: 그런 날은 문 닫기 싫죠 ☺️
seojun: 내일은 제가 먼저 열게요. 푹 쉬고 오세요.
`,
  },
  {
    where: 'minji-family',
    script: `
@ 10d 19:00
sunja: 민지야 밥은 먹었니
minji: 네 할머니, 김치찌개 먹었어요. 할머니는요?
sunja: 나는 벌써 먹고 드라마 본다
sunja: 주말에 오너라 반찬 해 놨다
minji: 토요일에 갈게요! 뭐 사 갈까요?
sunja: 아무것도 사 오지 마라
minji: 그럼 귤 사 갈게요 🍊
+ 😆 sunja
@ 7d 15:22
sunja: 잘 들어갔니
minji: 네, 반찬이 냉장고에 다 안 들어가요. 너무 많아요 할머니 ❤️
sunja: 서준이도 나눠 줘라 말랐더라
@ 3d 7:30
sunja: 오늘 비 온단다 우산 챙겨라
minji: 고마워요 할머니. 할머니도 미끄러우니까 조심하세요.
@ 2h
sunja: 이 사진은 어떻게 크게 보니
minji: 손가락으로 두 번 톡톡 치세요!
sunja: 됐다 크다
+ 👍 minji
`,
  },
  {
    where: 'linh-family',
    script: `
@ 9d 17:45
mai: Cuối tuần này hai đứa có về không?
linh: Dạ có mẹ ơi. Tụi con về trưa thứ bảy.
tuan: Con mang theo cà phê cho ba nha mẹ
mai: Ba con vui lắm đó. Mẹ nấu mì Quảng.
linh: Mẹ nhớ cho nhiều đậu phộng!
+ ❤ mai
@ 6d 20:15
tuan: [bridge.svg]
tuan: Tối nay cầu Rồng phun lửa, Bin thích mê
mai: Cháu bà có sợ không?
linh: Nó không sợ, nó đòi coi lại lần nữa 😂
+ 😆 tuan mai
@ 4d 6:50
linh: Anh ơi, nhớ ghé chợ mua cá với rau muống nha
tuan: Dạ, còn gì nữa không em?
linh: Thêm mấy trái chanh. Với lại một bó hoa, hôm nay là ngày gì anh nhớ không?
tuan: Nhớ chứ! Bảy năm rồi ❤️
tuan: [market.svg]
+ ❤ linh
@ 1d 21:05
mai: Bin ngủ chưa con?
linh: Ngủ rồi mẹ. Nó hỏi chừng nào bà ngoại lên chơi.
mai: Chủ nhật mẹ lên. Nói với cháu là bà mang bánh tráng.
@ 80m
tuan: Trưa nay anh về ăn cơm, em nấu gì vậy?
linh: Canh chua cá lóc. Về nhanh không hết!
`,
  },
  {
    where: 'emma minji',
    script: `
@ 13d 10:05
emma: Minji! I’ve just found the photos from our year in Seoul. We were babies.
minji: 하하 보여 줘! Show me, show me
emma: [bike.svg]
minji: That bike had no brakes. I still remember the hill in Yeonnam-dong 😱
emma: I remember the lady who sold us tangerines afterwards because we looked so pale
+ 😆 minji
@ 8d 13:40
minji: I finally changed the café’s sign. It says 온다 now, without the “coffee”. What do you think?
emma: I love it. “It comes.” Like the morning, like the cake.
minji: You should write our menu
emma: I can offer one word a week
@ 3d 22:10
minji: 엠마, how do you say 수고했어 in English? I want to thank Seojun after a long day.
emma: There isn’t one! “Good work today” is the closest. “You did well” sounds like a school report.
minji: “Good work today.” I’ll say it with a cookie.
emma: The cookie does most of the talking
+ ❤ minji
@ 1d 9:15
emma: Mum wants your granola recipe. I may have promised it.
minji: Oats, walnuts, honey, a little soy sauce. Don’t laugh!
emma: Soy sauce???
minji: One teaspoon. Trust me, 비밀이야 🤫
emma: My mother will never speak to either of us again, and then she’ll ask for more
@ 25m
minji: I’m looking at flights for October. Melbourne in spring, is it warm?
emma: Warm, cold, wet and warm again. Usually before lunch.
emma: You’re staying with me. This is not a question.
minji: 꺄 🥹 Then I’ll bring the coffee.
`,
  },
  {
    where: 'emma linh',
    script: `
@ 7d 8:30
linh: Hi Emma! Bin has drawn you a picture. It’s either a kangaroo or his grandfather.
emma: I’ll frame it either way 😄 How’s Đà Nẵng?
linh: Nóng lắm! So hot. We live in the sea now.
linh: [beach.svg]
emma: I’m wearing two jumpers and I’m not happy for you
+ 😆 linh
@ 2d 19:50
emma: Quick question: is it “cảm ơn” or “cám ơn”?
linh: Both are fine! “Cảm ơn” in writing, “cám ơn” when my mother speaks.
emma: Cảm ơn, cô giáo Linh
linh: Không có chi ☺️ Your accent is getting better even in text
@ 4h
linh: Are we still on for our call on Sunday? Minji said she can do 8 in the evening, Seoul time.
emma: Yes! That’s 9 for me and 6 for you. I’ll put it in the planner.
`,
  },
  {
    where: 'emma daniel',
    script: `
@ 5d 20:12
daniel: Do you have a minute? I’d like to be captain on Saturday. Just once. My dad’s coming.
emma: Of course! I’ll tell the others on Thursday.
daniel: Thank you. He’s never seen me play. He thinks I’m a baker who runs around.
emma: You are a baker who runs around
+ 😆 daniel
emma: And a very good captain. It’s yours.
@ 1d 22:20
daniel: I told him. He’s bringing a folding chair and his opinions.
emma: We’ll save him a spot by the halfway line
@ 15m
daniel: Do captains bring the oranges?
emma: Captains bring the oranges.
`,
  },
  {
    where: 'emma kenji',
    script: `
@ 6d 18:45
kenji: Emmaさん、今日はありがとうございました。Thank you for today. I was nervous.
emma: It didn’t show at all! そのパス、最高でした。(Did I write that correctly?)
kenji: Perfect! 完璧です 👏
@ 2d 20:00
kenji: On Sunday I hike in the Dandenongs. Would you like to join? It’s easy, about 12 km.
emma: 12 km is “easy”. You defenders are different people.
kenji: [trail.svg]
emma: Fine. You had me at the photo.
+ 😊 kenji
`,
  },
  {
    where: 'support-emma',
    script: `
@ 4d 3:10
emma: Hello! I’d like to send a friend in Seoul a bag of your Yirgacheffe. Can I order from abroad?
seojun: Hello, and thank you for writing to 카페 온다! Yes, you can. We deliver within Korea, and you can pay by card.
emma: Wonderful. It’s for a birthday. Could you put a card in?
seojun: Of course. What should it say?
emma: “For the hill in Yeonnam-dong.” She’ll understand.
seojun: That’s lovely. It will be on its way on Monday ☺️
+ ❤ emma
`,
  },
  {
    where: 'support-linh',
    script: `
@ 12d 5:20
linh: Hi! I’ll be in Seoul for the Lunar New Year. Are you open that week?
seojun: Hello! On the holiday itself we open at noon, and on the other days as usual.
linh: Perfect. Could I have the window table for two?
minji: Linh! That table is yours for life. See you in February 😄
+ 😄 linh
`,
  },
  {
    where: 'hikers',
    script: `
@ 10d 8:00
kenji: Good morning, hikers! This week: Sherbrooke Forest, 10 km. Lyrebirds are singing.
emma: Are dogs allowed?
kenji: Not there, sorry. Next week, yes.
sofia: ¿Hay café al final?
kenji: There is always coffee at the end
+ 👍 sofia emma
omar: Is it steep?
kenji: A little. We walk slowly and talk a lot.
@ 9d 16:35
emma: [trail.svg]
emma: Legs: tired. Head: empty. Perfect.
sofia: I saw the lyrebird!! It sang like a car alarm
omar: It was a car alarm
+ 😆 emma sofia kenji
@ 3d 18:00
kenji: Sunday: Dandenongs, 12 km, train at 8:12 from Flinders Street. Bring a rain jacket.
emma: I’m in
omar: I bring tea with mint
sofia: Then I’m in too
@ 30m
kenji: The weather looks good for Sunday ☀️
`,
  },
  {
    where: 'party',
    script: `
@ 3d 20:30
emma: Secret channel! It’s about Daniel’s captain’s day. Who can paint a sign for his dad’s chair?
sofia: Yo! I have paint and no talent
kenji: I can write 主将 (captain) in big letters
emma: That’s perfect, nobody will know what it says and everyone will feel it
+ ❤ sofia
omar: I’ll get the oranges in case he forgets
@ 2h
sofia: The sign is drying on my balcony. The “C” looks like a croissant. He’ll like it.
`,
  },
  {
    where: 'emma emma',
    script: `
@ 6d 7:40
emma: Physio: Thursday 8:15, bring the referral
@ 2d 12:10
emma: Gift idea for Mum: the blue watering can from the market
@ 5h
emma: Wifi at the clubhouse: ask Colin
`,
  },
];
