/*
 * Assembles the lesson on sampling and confidence intervals into a single `Topico` object, which
 * is the default export. Exercises, questions and challenges are attached as ready values when the
 * module loads, while the theory text is built only when its property is read. The warm-ups are
 * joined in front of the guided project, so the learner's list follows the order announced in the
 * challenge title.
 */
import type { Topico } from '../../../src/tipos';
import projeto from '../projetos/amostragem-intervalos';
import { aquecimentos } from './aquecimentos';
import { exercicios } from './exercicios';
import { questoes } from './questoes';
import { teoria } from './teoria';

/**
 * The challenge title states its counts in words, three warm-ups and a project in 8 stages, and
 * nothing here derives them from the arrays joined in `desafiosLab`. Adding or removing a
 * challenge means editing that title too. The theory also cites project stages by number, so their
 * order matters beyond this object.
 */
const topico: Topico = {
  id: 'amostragem-intervalos',
  titulo: 'Amostragem e intervalos de confiança',
  grupo: 'Inferência',
  labs: ['intervalos'],
  tituloDesafios:
    'Desafios em Python: três aquecimentos e um projeto guiado de pesquisa com clientes em 8 etapas',
  referencias: [
    {
      titulo: 'OpenIntro Statistics, 4ª edição (capítulos 1 e 5)',
      fonte: 'OpenIntro',
      url: 'https://www.openintro.org/book/os/',
      idioma: 'en',
    },
    {
      titulo: 'Bootstrap Methods: Another Look at the Jackknife (Efron, 1979)',
      fonte: 'The Annals of Statistics',
      url: 'https://doi.org/10.1214/aos/1176344552',
      idioma: 'en',
    },
    {
      titulo: 'Probable Inference, the Law of Succession, and Statistical Inference (Wilson, 1927)',
      fonte: 'Journal of the American Statistical Association',
      url: 'https://doi.org/10.1080/01621459.1927.10502953',
      idioma: 'en',
    },
    {
      titulo: 'Interval Estimation for a Binomial Proportion (Brown, Cai e DasGupta, 2001)',
      fonte: 'Statistical Science',
      url: 'https://doi.org/10.1214/ss/1009213286',
      idioma: 'en',
    },
    {
      titulo: 'Statistical Paradises and Paradoxes in Big Data (Meng, 2018)',
      fonte: 'The Annals of Applied Statistics',
      url: 'https://doi.org/10.1214/18-AOAS1161SF',
      idioma: 'en',
    },
    {
      titulo: 'scipy.stats.bootstrap',
      fonte: 'SciPy',
      url: 'https://docs.scipy.org/doc/scipy/reference/generated/scipy.stats.bootstrap.html',
      idioma: 'en',
    },
    {
      titulo: 'Intervalo de confiança',
      fonte: 'Wikipédia',
      url: 'https://pt.wikipedia.org/wiki/Intervalo_de_confian%C3%A7a',
      idioma: 'pt',
    },
  ],
  // A getter delays the work: importing the topic does not build the long text or its two charts.
  // Each read runs the whole template again, so a caller that needs the result several times
  // should keep it. Copying the object with a spread also reads the property, which builds the
  // text at once and leaves a plain value in the copy.
  get teoria() {
    // The bare name refers to the imported function, not to this getter, so there is no recursion.
    // Writing `this.teoria` here would call the getter again without end.
    return teoria();
  },
  exercicios,
  questoes,
  desafiosLab: [...aquecimentos, ...projeto],
};

export default topico;
