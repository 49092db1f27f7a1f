"""What the thermal sight shows inside an animal. One zone radius is .2 here: the game fits them into any body."""
from kit import *

def heart():
    s = Creature('heart', 420, .012); s.coat.update(top='d8402e', side='c8301f', belly='a02018')
    s.bone('organ', V(0, 0), V(.1, 0))
    s.soft('body', [(-.03, .10, 0, .10, .09), (.0, .03, 0, .145, .125), (.03, -.07, 0, .115, .10), (.06, -.17, 0, .045, .042)], ['organ'], .05)
    s.soft('arch', [(.0, .12, 0, .038, .038), (.0, .22, 0, .038, .038), (-.06, .255, 0, .036, .036), (-.12, .20, 0, .034, .034)], ['organ'], .03)
    s.soft('vein', [(.05, .10, 0, .032, .032), (.075, .20, 0, .030, .030)], ['organ'], .03)
    s.build(); return s

def lungs():
    s = Creature('lungs', 500, .016); s.coat.update(top='f0a08c', side='e88c78', belly='d07460')
    s.bone('organ', V(0, 0), V(.1, 0))
    s.soft('lobe', [(-.34, .02, .075, .07, .05), (-.18, .01, .085, .155, .075), (.06, .0, .085, .17, .08), (.24, .03, .06, .10, .055)], ['organ'], .04, side=True)
    s.soft('pipe', [(.10, .12, 0, .03, .03), (.36, .20, 0, .03, .03)], ['organ'], .03)
    s.build(); return s

if __name__ == '__main__' and float(os.environ.get('LOD', 1)) == 1:
    reset(); heart().export('../organs/heart'); reset(); lungs().export('../organs/lungs')
