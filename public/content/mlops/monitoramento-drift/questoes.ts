/*
 * Holds the multiple-choice questions for the drift-monitoring lesson as plain data, with no
 * logic. Each alternative carries its own explanation, so a wrong choice can be answered with the
 * reason it fails and not just with the right option. The questions reuse the simulated worlds of
 * the theory page (covariate, proportion and concept drift) and the same measured figures. Here
 * those figures are typed into the strings, while the theory page interpolates most of its own
 * from `medidas`. A new set of measurements therefore changes that page but leaves these texts as
 * they are, and both have to be kept in step by hand.
 */
import type { Questao } from '../../../src/tipos';
import { html } from '../../texto';

/**
 * `correta` is a zero-based index into `alternativas`: in mon-q1 the value 2 picks the third
 * option, and in mon-q6 the value 0 picks the first. The explanation of the right option also
 * opens with "Correta.", so reordering alternatives means updating the index too, or the mark and
 * the text will disagree. Statements go through `html`, which is why mon-q3 writes `&lt;`, while
 * options and explanations are ordinary strings that use Unicode such as ⁴⁰ instead of tags.
 * Figures worked out in the text depend on their statement: with 40 columns, 0.95^40 ≈ 0.13, 1 −
 * 0.13 = 0.87, and Bonferroni gives 0.05 / 40 = 0.00125.
 */
export const questoes: Questao[] = [
  {
    id: 'mon-q1',
    enunciado: html`<p>Que tipo de drift pode passar por todos os testes feitos só sobre as entradas?</p>`,
    alternativas: [
      {
        texto: 'O covariado, porque o modelo continua calibrado',
        explicacao:
          'É o que mais aparece nas entradas: no projeto, o KS foi a 0,418. A calibração é outra pergunta, e só o rótulo a responde.',
      },
      {
        texto: 'O de proporção, porque o perfil de cada classe é o mesmo',
        explicacao:
          'Com mais calotes, há mais gente com o perfil de quem não paga, e as entradas se mexem um pouco. O KS foi a 0,048, quatro vezes o do mundo sem mudança.',
      },
      {
        texto: 'O de conceito, porque só muda a relação com o rótulo',
        explicacao:
          'Correta. As features mantêm a distribuição (KS de 0,013), e o que muda é P(y | x). Só o rótulo ou um proxy mostra isso.',
      },
      {
        texto: 'Nenhum, desde que os lotes sejam grandes o bastante',
        explicacao:
          'Um lote maior enxerga diferenças menores, mas não uma que não existe. No drift de conceito, as entradas podem ser exatamente as de antes.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mon-q2',
    enunciado: html`
      <p>
        Uma campanha trouxe clientes mais jovens e de renda menor. As entradas mudaram muito, a AUC caiu de 0,767 para 0,742
        e a calibração continua boa. A AUC estimada sem rótulo caiu o mesmo tanto. Qual é a melhor leitura?
      </p>
    `,
    alternativas: [
      {
        texto: 'O conceito mudou, e é preciso retreinar o quanto antes com os dados da campanha',
        explicacao:
          'Se a relação tivesse mudado, a AUC real se afastaria da estimada. Aqui as probabilidades continuam certas, e elas mesmas previam a queda.',
      },
      {
        texto: 'A população ficou mais difícil de ordenar, e retreinar ajuda pouco',
        explicacao:
          'Correta. É um drift covariado: o modelo continua certo sobre cada cliente. A estimativa sem rótulo viu a mesma queda, com 0,7415.',
      },
      {
        texto: 'A proporção de calotes mudou, e basta recalibrar com o EM',
        explicacao:
          'O modelo já está calibrado. E o EM supõe que o perfil de cada classe não mudou: neste mundo, ele estimou 96,9% de calote.',
      },
      {
        texto: 'O modelo decorou o treino, e só agora o overfitting apareceu',
        explicacao:
          'O 0,767 já tinha sido medido fora do treino, na validação. O que mudou de lá para cá foram os clientes.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mon-q3',
    enunciado: html`
      <p>
        Um painel testa 40 colunas independentes por dia e alarma em cada uma com p &lt; 0,05. Nada mudou nos dados. Em que
        fração dos dias há algum alarme?
      </p>
    `,
    alternativas: [
      {
        texto: 'Em cerca de 5%',
        explicacao:
          'Essa é a chance de cada teste, sozinho. Para o dia inteiro ficar perto de 5%, é preciso a correção de Bonferroni, que no projeto deu 6,7%.',
      },
      {
        texto: 'Em cerca de 87%',
        explicacao:
          'Correta. Os 40 ficam quietos com chance de 0,95⁴⁰, e 1 − 0,95⁴⁰ = 0,87. No projeto, foram 86,7% dos dias, contra 6,7% com Bonferroni.',
      },
      {
        texto: 'Em cerca de 13%',
        explicacao: '0,95⁴⁰ = 0,13 é a chance do contrário: a de um dia passar sem alarme nenhum.',
      },
      {
        texto: 'Em todos os dias',
        explicacao:
          '40 × 5% = 2 é o número médio de alarmes por dia, e não uma probabilidade. Há dias com quatro e dias com nenhum.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mon-q4',
    enunciado: html`
      <p>
        Num dia com 200.000 clientes, a renda subiu 2%. O KS deu 0,021, com p-valor de 3 × 10⁻⁷. O que fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Retreinar, porque um p-valor tão pequeno indica um drift grave',
        explicacao:
          'O p-valor não mede gravidade. Com tantos clientes, até uma diferença minúscula dá um p-valor minúsculo.',
      },
      {
        texto: 'Aplicar a correção de Bonferroni, que faria esse alarme sumir',
        explicacao:
          'Com 40 colunas, o nível iria a 0,00125, e 3 × 10⁻⁷ continua muito abaixo. Bonferroni trata do número de testes, e não do tamanho da amostra.',
      },
      {
        texto: 'Descartar o dia, porque o teste KS deixa de valer em amostras tão grandes',
        explicacao:
          'O teste vale, e acertou: a renda mudou mesmo. Só que "mudou alguma coisa?" não é a pergunta que interessa.',
      },
      {
        texto: 'Ignorar, e passar a alarmar pelo tamanho da distância',
        explicacao:
          'Correta. A diferença existe e é irrelevante. O limiar vai na própria distância, calibrado com o que ela dá em dias normais.',
      },
    ],
    correta: 3,
  },
  {
    id: 'mon-q5',
    enunciado: html`
      <p>
        O modelo tem AUC de 0,77 contra o calote, que sai em 90 dias, e de 0,70 contra o atraso na primeira parcela, que sai
        em 30. Como usar esse proxy no alarme?
      </p>
    `,
    alternativas: [
      {
        texto: 'Não usar: um rótulo com tanto ruído só daria alarmes falsos',
        explicacao:
          'No projeto, ele alarmou 56 dias antes do calote, sem nenhum alarme falso antes da mudança. O ruído baixa a base, mas a queda continua visível.',
      },
      {
        texto: 'Alarmar quando a AUC do proxy ficar abaixo de 0,74, a 3 pontos de 0,77',
        explicacao: 'O proxy fica em 0,70 com o modelo saudável. Um limiar de 0,74 alarmaria sempre.',
      },
      {
        texto: 'Comparar a AUC do proxy com a base dele mesmo, medida antes da mudança',
        explicacao:
          'Correta. O que importa é a queda, e não o nível. Basta que o proxy ande junto com o rótulo e chegue antes.',
      },
      {
        texto: 'Esperar que o proxy e o calote caiam juntos, para ter certeza',
        explicacao: 'Assim o alarme só viria com o rótulo lento, e a vantagem de 56 dias se perderia.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mon-q6',
    enunciado: html`<p>Em que condição se pode confiar na AUC esperada, calculada só com as probabilidades do modelo?</p>`,
    alternativas: [
      {
        texto: 'O modelo estava calibrado e P(y | x) não mudou',
        explicacao:
          'Correta. A conta toma as probabilidades por verdadeiras. No mundo covariado, deu 0,7415 contra 0,7422. No do conceito, 0,770 contra 0,696.',
      },
      {
        texto: 'A distribuição das entradas é a mesma do treino',
        explicacao:
          'Isso não é necessário nem suficiente. A estimativa acertou no mundo covariado, em que as entradas mudaram, e errou no do conceito, em que ficaram iguais.',
      },
      {
        texto: 'O lote tem milhares de clientes, para o erro se diluir',
        explicacao:
          'Mais clientes tiram o acaso, mas não corrigem probabilidades erradas. Com 10.000, ela deu 0,770 onde a AUC real era 0,696.',
      },
      {
        texto: 'O modelo tinha uma AUC alta na validação',
        explicacao:
          'A AUC só olha a ordem. Um modelo pode ordenar bem e exagerar nas probabilidades, e então a estimativa exagera junto.',
      },
    ],
    correta: 0,
  },
  {
    id: 'mon-q7',
    enunciado: html`
      <p>
        O classificador de domínio, treinado para separar a referência do lote de hoje, deu AUC de 0,50. O que se conclui?
      </p>
    `,
    alternativas: [
      {
        texto: 'O modelo de crédito continua tão bom quanto na validação',
        explicacao:
          'Ele não olha o rótulo. No mundo do conceito, deu 0,50 enquanto a AUC real caía 7 pontos.',
      },
      {
        texto: 'Não se detectou mudança nas entradas, mas a relação com o rótulo pode ter mudado',
        explicacao:
          'Correta. Ele só vê as features. No mundo do conceito, deu 0,50, e o modelo de crédito tinha perdido 7 pontos de AUC.',
      },
      {
        texto: 'O modelo de crédito ficou tão ruim quanto jogar uma moeda',
        explicacao:
          'Essa AUC é de outro modelo, o que adivinha a origem de cada linha. Para ele, 0,50 é a boa notícia.',
      },
      {
        texto: 'Mudou só a proporção de calotes, e convém recalibrar',
        explicacao:
          'Uma mudança de proporção mexe um pouco nas entradas: no projeto, deu 0,55. Com 0,50, não há sinal dela.',
      },
    ],
    correta: 1,
  },
  {
    id: 'mon-q8',
    enunciado: html`
      <p>
        O escore médio do dia subiu 0,95 desvio padrão e ficou lá. O CUSUM alarmou em 10 dias, e o Shewhart, em 54. Por quê?
      </p>
    `,
    alternativas: [
      {
        texto: 'O CUSUM é mais nervoso, e paga a rapidez com mais alarmes falsos',
        explicacao:
          'Não aqui. No projeto, foram 0,8 alarme falso por ano no CUSUM e 1,4 no Shewhart. No longo prazo, os dois ficam perto de um por ano.',
      },
      {
        texto: 'Foi sorte desta série: na média, os dois levam o mesmo tempo',
        explicacao: 'Em 300 fluxos, a média foi de 9,5 dias no CUSUM e de 49,1 no Shewhart.',
      },
      {
        texto: 'O CUSUM soma desvios pequenos do mesmo lado, que um dia sozinho não mostra',
        explicacao:
          'Correta. Cada dia contribui com o que passa de k = 0,5, e a soma passou de 5 em 10 dias. O Shewhart esquece cada dia e espera um que passe de 3.',
      },
      {
        texto: 'O CUSUM é mais rápido que o Shewhart para qualquer tamanho de salto',
        explicacao:
          'Num salto de 4 desvios, o Shewhart alarma no mesmo dia em 84% das vezes, e o CUSUM costuma precisar de mais um. A vantagem dele é nos saltos pequenos.',
      },
    ],
    correta: 2,
  },
  {
    id: 'mon-q9',
    enunciado: html`<p>No mundo covariado, o EM estimou 96,9% de calote, e a taxa real era 35,5%. O que deu errado?</p>`,
    alternativas: [
      {
        texto: 'Faltaram rótulos: sem eles, o EM não consegue estimar uma proporção',
        explicacao:
          'Consegue, quando a suposição dele vale. No mundo da proporção, achou 43,0% para uma taxa real de 43,5%, sem rótulo nenhum.',
      },
      {
        texto: 'O modelo estava mal calibrado para os clientes novos',
        explicacao:
          'Estava bem calibrado: previa 35,1% de calote, e a taxa real era 35,5%. Foi o ajuste que estragou as probabilidades.',
      },
      {
        texto: 'O EM parou cedo demais, e com mais voltas chegaria à taxa real',
        explicacao:
          'Ele chegou perto da taxa real logo na primeira volta e continuou subindo. Com mais voltas, fica nos mesmos 96,9%.',
      },
      {
        texto: 'Ele supõe que o perfil de cada classe não mudou, e mudou',
        explicacao:
          'Correta. Agora, pagadores e devedores são mais jovens e ganham menos. O EM só sabe explicar isso com mais calotes, e exagera.',
      },
    ],
    correta: 3,
  },
  {
    id: 'mon-q10',
    enunciado: html`
      <p>
        Chega um lote em que o conceito mudou, com as entradas de sempre. Ainda não há rótulo nem proxy. O que o painel do
        projeto manda fazer?
      </p>
    `,
    alternativas: [
      {
        texto: 'Retreinar, porque a AUC estimada cai junto com a real',
        explicacao: 'A AUC estimada só depende das probabilidades, e elas não mudaram. Ficou em 0,770.',
      },
      {
        texto: 'Nada, porque nenhum sinal se mexe',
        explicacao:
          'Correta. E essa é a lição: sem rótulo nem proxy, a mudança de conceito passa em branco. Um painel quieto não prova que o modelo está bem.',
      },
      {
        texto: 'Recalibrar, porque o EM percebe que o calote dobrou',
        explicacao:
          'O calote mais que dobrou, mas o EM só vê as probabilidades, que são as de sempre. Ele estimou 22%, como no treino.',
      },
      {
        texto: 'Investigar, porque o classificador de domínio acusa o lote',
        explicacao: 'Ele só vê as entradas, que não mudaram. A AUC dele foi de 0,50.',
      },
    ],
    correta: 1,
  },
];
