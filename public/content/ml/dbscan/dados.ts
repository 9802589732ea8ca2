/**
 * A chapa do projeto guiado, repartida pelo grupo que o HDBSCAN e o DBSCAN com eps = 60 mm deram a cada ponto; −1 é
 * ruído. Cada ponto são quatro letras na base 36: x em passos de 2 mm e y em passos de 3 mm. Quem as refaz é
 * testes/python/medidas.test.ts.
 */
export const chapa = [
  {
    hdbscan: -1,
    dbscan: -1,
    pontos:
      'anop0xdqcz5feidahvqt310gg29xgqpbe573cyib9dko3mfhb86ob3lb5tgl9pjdbu0jf49sa83gjs3ufmel0p88008q7xl2a44wef1p9v83h9fb0e9eg36nbhjwee8g5i03jer2c1655gdjicba3m8qcv3zizezhw2mbd5ef835khdjkm48d3izfk8c4zenj691aoodkgd6js9igt07armkk39tgfcpdtchbdpo78fk4ogwjohweir8gqhi5ehl0t1t7m1c5ud0bx70020qh9ns3ab21nf4htaf9y0p0b3nikf718aa07240979j30d8qfyja9lej2vcln0bchj072biaafhlbw32ipjz6tgne556jw7e1h9ahxcylldd90hy7w5yb2ji8n240mcy1l4dece44zbulvat45jqag283o6krhazm7engv29fv59rd9i0sgmnjhzaz6jr4d9kvc458fk7g1ma9491k0o17c787246b3cbqgqdzi9gjfbowegmihlfxge0832gvc18y1xbhkmhr8x0vcw45cciybu96b85ui6cuhn593lc34mrn2qgtfqen0dl376e0cdr79qpled6keemw0jk9k6gi0kigd7508dqthdd8448xfm59aakk4vj8e99p3walaznt44ro8m0ch7793oc0aqpe8o2f2e8k8i5y6s3yc41842fwgmc1gwooh213hka4825c16hw1r2l00d9dydt8nj40kd10d3y0bjretbzfj2zkmkr253t3xik0a8eig28c4ne6g1ygtn70ebtim0wit3y32jfkahzb99uj37vkc3qitdg1i9x5h03jb7mib1v6tiq5jcvkpg361el69fp02m4gb47ksn659ho1gk2cu71b5j20d0d2lb821r3hsng9b0acu32ienrkldok530fq86jlduivq6bn4uczph2b9j7qfeae4u5fae8xllf69hbl82482y30h1jyr0g1nv2trjfyoa489g0mhbisbwi0405zrcglqcdt5xc2b7fh4x76refp4fil25ek3m2zd0iu31esqecrmu2lhqgph75k1meu242jeqk2czex94jr7y8w4scp413jcjj4ma4u1k6jdl8aipitr3j2h154hv1pec6q0e3ccecale1d3i0j5j5c3giv1yjdfd0e42kbnlgxn689jhboq9kaovefp1bvoy0k64gl82cmnxi854jt5bjk71148ofqr4gm6pi14hbmo60n7ldkbudbh1c7051ek68r4nk7lv0bqcdt8wiybkfm9t0l58b4q1inbvh6dqcylb0ripjrcoet0gdx7qfmfcgcea369vfjrf559f6mjbiw3cay1sklfi2mhe11io2xfu3gg20glsavin9f20byah2hrl9efo6khka7jg2dcgf06bc0oag4dvbl28',
  },
  { hdbscan: -1, dbscan: 2, pontos: 'j260jf64ix5ria6cj85m' },
  {
    hdbscan: 0,
    dbscan: -1,
    pontos:
      '1fmg3hm35mra4eky4qli22m86hqf7pnt0kom7upr41ku2mll40ln1dlo1kmb7ym23uqa1dpx91n98dlz7xli1dli14nx7mov0gob6xp98xmf5cq25mlh',
  },
  {
    hdbscan: 0,
    dbscan: 0,
    pontos:
      '2ho23ooq2uoz6tos2lok50ox4cpl2poj4gmz4go54cnf3snr4qnx2kou3cn44pnp3hp74cn82wnt4bnp4dob57or47nc5to23xnd6gnx5on32wo63zo339nr5qn63qoy2tms5coc3in95lnd2wn240np2xn63voa52nu5gml5uo23vnj4amg4qo94dp869ms4fnm4sod3bnz1lnb4kof4rmx4bo643mw4tmy4epd3uop2rna2ooe5hnk59nw3znp66mw3nnx52ng3co725o15kom65ng3nn06mo24lnt3uof3fmq2wny55m348p04un35eor3fn74vp44fo54xnq5tnz2qo73lph2boh3ynz2tod4cot2boa5dmw6koe53od56ox4rol4ro83soa3enm52n140on4oo059nt5dos6zod50p44cnm1enu5yog3io65tnt24of5mn35kng3pmt5snu69nc55ne69nf57pp2vnv5dp53lol5fmu5ipi5soh4io24wo567nc44o64doe3vmo38mz43og52o060ow5smz3dnh4fnb3qoi4voj3tnk56nd6wok2loi39o63wnd2wnj3wnl3tns4oo054ow5mpf3knn4ypc3dnz3yna40nl2boy2hnc6mnw48n249n24go82vnb6sok3oom4und6lmj4qnn4roa3fo13jng4and5xn64iny4dmt2upn5co32yo62tnd4joq2and4snw5gnu2xoa2gnv4jor46oj4toa42p232pg5xp72up466nt4loe5nop3bnw3unr44ns48pa6eo03zoe3upl3nof2zo233oo5xnr6un03bo04fnm3rmw41nr5ipk58mg5bo05oo24do04on575on5hmb3jnw4and2mnr5fnv4snn3rnx',
  },
  {
    hdbscan: 1,
    dbscan: 2,
    pontos:
      'hm61hn61hn62hp61hn61hs5yhr5zhr5zhm62hq63hq63hq60hr62hk62hn61hp5zhk5yhq64hn61ho61hp64hl61hm62hn5xhm63hq60ht61hp63hk61hr62hl61hs62hr60ht62hq61hv5zhq61hl61hm62hv64ho63hk63hq5zho63hm60ht61hr61hs61hr63hn5yhl5zhp5yhs5zhn61hl62hr61hq61ht60hk60hm5zhr5xht61hq5yhq63hp62hp60hu61ho64hn62hj5xhp62ho61hp62hp62hs64hq60hr63hq62hm61ht5yhu63ht61ho61hr61hq61ho61hr60hk61hs64hr65',
  },
  {
    hdbscan: 2,
    dbscan: 2,
    pontos:
      'ic60ie62il65id5yi763ig5zih60ie62ig62id60ic63ib5xih62ie61ic63i962ik5zih66id63ie60id61ig62ic61id5yia60ig5yif5zib5zic5yia61ih60ia5zif5yii62ia63ig61ik5zik63id60ie62i960ie5zie61il5zie61if62ib63ig61if63ib5zia62ig60ii63ie5zie61i862ib61ic61ik60ic5xif61ie63ih60ib5zii62if5yig62if5yij65im63if65if61id5yif61ic61ie63if5zif62ij62id5yii60ia5zia63ie5yif62id63ie5zib60ib61i961',
  },
  {
    hdbscan: 3,
    dbscan: -1,
    pontos: 'd4k8hlikf9m0jfjmixi3k7kbixl2gomofninj5iqivlbdzjvh8i8jskdfni0gti1eejjdmjnj9jdeaikf8in',
  },
  {
    hdbscan: 3,
    dbscan: 3,
    pontos:
      'g2kmhfkygajghwkpfxjog7jihpjhfqk6hfkwi6k5hxkyhmjohqktfqk8gvjcfqk2g1kqg2kohvjki3kkfwkki1klfojmgrleflkahajcggkwi4k7hukphnjffxkjgokzg1kpfrjzgpkzhkjefsjug2kogyjbhnjgi5kfgdjgg3jlfvkji7kbfqk8ftjthrkohgkxhekwhqjffqk2g2jlgdkvhikvhajbfyjohgjdgtkxi6jugkkyfrk5ghkvi7jvfsk1fukbi7k7hsjhhskqi4juhojhgjkxg3jjgvlafnkrhojffzknhnkui4jvhbkzhyknfvjug8ktgtjai9k4frk7g8kuhtkqfskafykmfyjpgpkwhajdgljci0kmgwkzi7k2h9jefrk4fsk7hwkpi4jrhukqgbjeh9jbh9kzhikwgolqg1jmgnkyi8k7i7kdgrkyg8kthtjiiak5gwjbh0jcgukyi7jzhxkpg8kthyjogbjfg1jkg2jkfqjzgujahujihjksfok2fujri2jri0kogskygfkvhpktgvjbgrkyh9kz',
  },
  {
    hdbscan: 4,
    dbscan: -1,
    pontos:
      '2p64cdhc9jd967am75bcb7b3bgbu8pef6r53bagn8vend6d2bigo648vecg974cj578x84cpaqbs6a4u9ked396077557f6fal9q8mefbzbm4e6daxb58ke32z469ofg8rc7cldn5k9pe5ej8865',
  },
  {
    hdbscan: 4,
    dbscan: 1,
    pontos:
      '8waz9ibw8ea89oc1avdr9xab829qaacv9fbradd47x9jbneu8napd1eocuf3869w9faqa8cr819vcqg99ebp8yb39qc2ajd5aacwaed3c8e17x9laudqbtez9kbwb4e497ai8cb68iafbnevcmg48vaxc4fl9mbvb7dt9obza8cr8hacchf0awdqbne37y9qc8fk8qascpga88bd8ca5apdibjembrf0ctgeaxdv8jafd3fvclg59jbuc2fe9lbtaodfbqeybyf7cgfua4ccbielchfy9jbubcefbeeic1f7avdqajcf8ybaatc0bxf59tc69zck9nbwc3fdacd191ceb2e0bye0cwgh9hbtb0dz9dbmaydw99be8zb2899zc1fb7z9r9fbp9fbm9cbm879ybjenc0facng6b9e69nc3bqew9cbmcxggd5gtagd2c9fp9oc18a9z',
  },
  {
    hdbscan: 4,
    dbscan: 4,
    pontos:
      '4c40728a4h4s6d7g718f4r575y6z6i7l5y6r5x6q4x5i7v875x6q5d5y768n4g4r4q556w855b5u5k6b6x854p554u5b545s4m4z5c604m504l4z697c4l4u4c4j758j66756s7z4j4t4q50494e4p576a7a5j69606v4m4p4p5q767r7a8n687b5d5z5a5y6n7t6c7b79815z6z4b4j6r806i6c7j8x6b7e4w5b6z8c757g6e7g4k4s5a5w494g',
  },
];

/** Os pontos (x, y), em mm, de um trecho da chapa. */
export const lerPontos = (pontos: string): [x: number, y: number][] =>
  Array.from({ length: pontos.length / 4 }, (_, i) => [
    2 * Number.parseInt(pontos.slice(4 * i, 4 * i + 2), 36),
    3 * Number.parseInt(pontos.slice(4 * i + 2, 4 * i + 4), 36),
  ]);

/** Os núcleos que o acaso produz, em média, com n pontos espalhados por igual na chapa de 1.500 × 3.000 mm. */
export function nucleosEsperados(n: number, eps: number, minSamples: number): number {
  // Mean number of other points inside a circle of radius eps: density in points per mm² times the
  // circle's area. eps must be in mm, because the area it is measured against is 1500 × 3000 mm².
  // With n = 500 and eps = 40 this is 500 / 4,500,000 × π × 1600 ≈ 0.5585. The whole circle is
  // counted even for a point near an edge of the sheet, so the result is an approximation.
  const mu = (n / (1500 * 3000)) * Math.PI * eps ** 2;
  // Starts at the Poisson probability of having no neighbour at all, e^(−mu), from which the loop
  // derives the later probabilities without computing a power or a factorial. For mu ≈ 0.5585 it
  // is about 0.5721. With n = 0, mu is 0 and this is exactly 1.
  let termo = Math.exp(-mu);
  // Accumulates the probability that a point has too few neighbours to be a core point. It has to
  // start at 0: with minSamples = 1 the loop never runs, and the function then returns n, which is
  // right because each point already counts itself.
  let poucos = 0;
  // The bound is minSamples − 2 because DBSCAN includes the point itself in min_samples, while mu
  // counts only the others. A core point therefore needs at least minSamples − 1 neighbours, and
  // the failing counts run from 0 to minSamples − 2. With minSamples = 4 the passes are 0, 1 and
  // 2. A bound one higher would class points with exactly enough neighbours as failures.
  for (let vizinhos = 0; vizinhos <= minSamples - 2; vizinhos++) {
    // On entry to each pass termo is the probability of exactly vizinhos neighbours, so it must be
    // added before the next line advances it. Swapping the two would drop the zero-neighbour case
    // and add one count too many at the end.
    poucos += termo;
    // Moves from the probability of k neighbours to that of k + 1, since consecutive Poisson terms
    // differ by the factor mu / (k + 1). For mu ≈ 0.5585 the values go 0.5721, then 0.5721 ×
    // 0.5585 / 1 ≈ 0.3195, then 0.3195 × 0.5585 / 2 ≈ 0.0892. The value computed in the last pass
    // is not used.
    termo *= mu / (vizinhos + 1);
  }
  // The complement of the sum is the chance that one point is a core point, and multiplying by n
  // gives the expected count, which is usually not a whole number. For n = 500, eps = 40 and
  // minSamples = 4 the sum is about 0.9808, so the result is 500 × 0.0192 ≈ 9.61. Neighbouring
  // points are not independent, but an expected value adds up regardless.
  return n * (1 - poucos);
}
