// Names that this system shares with the framework. Ours win everywhere above Base.
global using EventArgs = Gloamcraft.Base.EventArgs;
